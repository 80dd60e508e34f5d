#pragma once

#include "engine/canvas/Text.h"

namespace vexmo::events {

struct LocalPlayerPosition;

// Shows the player's place in the open event.
class LeaderboardButton : public Component {
 public:
  void Awake() override;

  static constexpr auto Fields() { return FieldTable(Field("rank", &LeaderboardButton::_rankText)); }

 private:
  void OnPosition(const LocalPlayerPosition& message);

  Ref<Text> _rankText;
};

}  // namespace vexmo::events
