#pragma once

#include "engine/canvas/Image.h"
#include "services/texts/LocalisedText.h"
#include "shell/carousel/progression/EventPlaceDisplay.h"

namespace vexmo::shell {

// On the card of an event that is to be claimed: the player's place, and the event's picture.
class VXEventCellClaim : public EventPlaceDisplay {
 public:
  void Init(const std::shared_ptr<events::EventData>& event);

  static constexpr auto Fields() {
    return FieldTable(Field("place", &VXEventCellClaim::_leaderboardPositionText),
                      Field("icon", &VXEventCellClaim::_icon), Field("action", &VXEventCellClaim::_action),
                      Field("actionText", &VXEventCellClaim::_actionText));
  }

 private:
  Ref<Text> _leaderboardPositionText;
  Ref<Image> _icon;
  Ref<GameObject> _action;  // comes with the place, which decides what it says
  Ref<services::LocalisedText> _actionText;
};

}  // namespace vexmo::shell
