#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "events/model/EventData.h"

namespace vexmo::shell {

// On the card of an event that is to be claimed: the player's place, and the event's picture.
class VXEventCellClaim : public Component {
 public:
  void Init(const events::EventData& event);

  static constexpr auto Fields() {
    return FieldTable(Field("place", &VXEventCellClaim::_leaderboardPositionText),
                      Field("icon", &VXEventCellClaim::_icon));
  }

 private:
  Ref<Text> _leaderboardPositionText;
  Ref<Image> _icon;
};

}  // namespace vexmo::shell
