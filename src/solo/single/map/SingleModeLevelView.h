#pragma once

#include "engine/canvas/Button.h"
#include "solo/map/MapLevelView.h"
#include "solo/single/SingleModeConfig.h"
#include "solo/widgets/BossIcon.h"

namespace vexmo::solo {

// A node that tells the kind of its quiz level, or shows its boss.
class SingleModeLevelView : public MapLevelView {
 public:
  static void ShowBossInfo(const SingleModeLevelConfig& level);

  void Init(int levelIndex, bool completed, bool isEndLevel) override;

  static constexpr auto Fields() {
    using V = SingleModeLevelView;
    return ExtendFields<MapLevelView>(Field("sprites", &V::_sprites), Field("completedSprites", &V::_completedSprites),
                                      Field("categoryBadge", &V::_categoryBadge),
                                      Field("categoryColour", &V::_categoryNumberColour), Field("boss", &V::_bossIcon),
                                      Field("bossButton", &V::_exclamationButton));
  }

 private:
  std::map<std::string, SpriteRef> _sprites, _completedSprites;  // by the name of a level type that has its own
  Ref<Image> _categoryBadge;
  Colour _categoryNumberColour;
  Ref<BossIcon> _bossIcon;
  Ref<Button> _exclamationButton;
};

}  // namespace vexmo::solo
