#pragma once

#include "solo/map/BackgroundThemeLoader.h"
#include "solo/map/MapLevelView.h"
#include "solo/map/MapMessages.h"

namespace vexmo::solo {

class MapMode;

// One chapter's drawn land. It names the places along its path, and the mode brings the nodes that stand on them.
class ChapterView : public Component {
 public:
  void Init(MapMode& mode, const MapLevelView& nodeTemplate);
  Vector3 GetLevelPosition(int levelIndex) const;  // where the avatar stands; on the last node for all beyond it

  static constexpr auto Fields() {
    using V = ChapterView;
    return FieldTable(Field("land", &V::_land), Field("places", &V::_places), Field("standHeight", &V::_standHeight),
                      Optional("background", &V::_backgroundThemeLoader));
  }

 private:
  void UpdateLevels(const AvatarPositionReachedMessage& message);

  Ref<GameObject> _land;
  std::vector<Vector2> _places;  // from the middle of the land
  float _standHeight = 124;
  Ref<BackgroundThemeLoader> _backgroundThemeLoader;

  std::vector<Ref<MapLevelView>> _levels;
  int _levelCount = 0;
};

using SingleModeChapterView = ChapterView;

}  // namespace vexmo::solo
