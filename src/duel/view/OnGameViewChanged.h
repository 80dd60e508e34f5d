#pragma once

#include "services/bus/Courier.h"

namespace vexmo::duel {

// The screen of a duel or a special quiz has been opened or left.
struct OnGameViewChanged : services::IBroadcasterMessage {
  bool Activated = false;
};

}  // namespace vexmo::duel
