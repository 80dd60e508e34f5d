#pragma once

#include "services/bus/Courier.h"

namespace vexmo::events {

struct LocalPlayerPosition : services::IBroadcasterMessage {
  int Position = 0;  // from 1
};

// The shell's back button, or the back key.
struct EventMainBackButton : services::IBroadcasterMessage {};

}  // namespace vexmo::events
