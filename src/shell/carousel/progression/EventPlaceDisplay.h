#pragma once

#include "engine/canvas/Text.h"
#include "events/model/EventData.h"

namespace vexmo::shell {

// Shows the player's place in an event, with dots until the leaderboard of all players has answered.
class EventPlaceDisplay : public Component {
 protected:
  void ShowPlace(const std::shared_ptr<events::EventData>& event, Text& text);

 private:
  Routine AnimateDots(Text& text);

  std::shared_ptr<events::EventData> _event;
};

}  // namespace vexmo::shell
