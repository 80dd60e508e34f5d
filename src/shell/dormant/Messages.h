/*
 * Broadcast messages about suggesting dormant friends; the first carries no data, as its arrival
 * says enough.
 */
#pragma once

#include <cstdint>

#include "services/bus/Courier.h"

namespace vexmo::shell {

struct HasSeenChurnedFriendPopup : services::IBroadcasterMessage {};

struct InvitedChurnedUserMessage : services::IBroadcasterMessage {
  int64_t userID = 0;
};

}  // namespace vexmo::shell
