#pragma once

#include "engine/canvas/Text.h"

namespace vexmo::social {

// The player's wins, draws and losses against one friend.
class FriendStatsComponent : public Component {
 public:
  void Init(int wins, int draws, int losses);

  static constexpr auto Fields() {
    using C = FriendStatsComponent;
    return FieldTable(Field("wins", &C::_winsText), Field("draws", &C::_drawsText), Field("losses", &C::_lossesText));
  }

 private:
  Ref<Text> _winsText, _drawsText, _lossesText;
};

}  // namespace vexmo::social
