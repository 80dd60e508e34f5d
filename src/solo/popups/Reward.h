/*
 * Shows one reward's picture with its amount. Both ways to fill it end in the overload with a
 * sprite, where null leaves the picture alone.
 */
#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "solo/chapters/ChapterModeConfig.h"

namespace vexmo::solo {

// One reward: its picture and how many.
class Reward : public Component {
 public:
  void Init(const SingleModeLevelRewardConfig& reward);
  void Init(SpriteRef sprite, int amount);

  static constexpr auto Fields() {
    return FieldTable(Field("amount", &Reward::_amount), Field("icon", &Reward::_icon));
  }

 private:
  Ref<Text> _amount;
  Ref<Image> _icon;
};

}  // namespace vexmo::solo
