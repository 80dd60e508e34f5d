#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "solo/chapters/ChapterModeConfig.h"

namespace vexmo::solo {

// A node of the path, as far as all modes draw it alike: the template "MapNode".
class MapLevelView : public Component {
 public:
  // A mode's node reads its level of the chapter that is shown, and begins with Show.
  virtual void Init(int levelIndex, bool completed, bool isEndLevel) = 0;

  static constexpr auto Fields() {
    using V = MapLevelView;
    return FieldTable(Field("number", &V::_levelNumber), Field("numberColour", &V::_numberColour),
                      Field("completedColour", &V::_completedColour), Field("background", &V::_background),
                      Field("sprite", &V::_notCompletedSprite), Field("completedSprite", &V::_completedSprite),
                      Field("rewardSprite", &V::_rewardSprite), Field("collectedSprite", &V::_collectedSprite),
                      Field("rewardIcon", &V::_rewardIcon), Field("rewardAmount", &V::_rewardAmount),
                      Field("mysteryBox", &V::_mysteryBox), Field("endIcon", &V::_endIcon));
  }

 protected:
  void Show(int levelIndex, bool completed, bool isEndLevel, const std::vector<SingleModeLevelRewardConfig>& rewards);

  Ref<Text> _levelNumber;
  Ref<Image> _background;

 private:
  Colour _numberColour, _completedColour;
  SpriteRef _notCompletedSprite, _completedSprite, _rewardSprite, _collectedSprite;
  Ref<Image> _rewardIcon;
  Ref<Text> _rewardAmount;
  Ref<GameObject> _mysteryBox, _endIcon;
};

}  // namespace vexmo::solo
