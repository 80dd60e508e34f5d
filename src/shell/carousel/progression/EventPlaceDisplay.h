#pragma once

#include "engine/canvas/Text.h"
#include "events/model/EventData.h"

namespace vexmo::shell {

// Shows the player's place in an event, with dots until the leaderboard of all players has answered.
class EventPlaceDisplay : public Component {
 public:
  void Update() override;

 protected:
  // `onShown` hears the place from 0, or a negative one for a player without any.
  void ShowPlace(const std::shared_ptr<events::EventData>& event, Text& text, const Action<int>& onShown = {});

 private:
  std::shared_ptr<events::EventData> _event;
  Ref<Text> _awaited;  // the text whose place isn't known yet
};

}  // namespace vexmo::shell
