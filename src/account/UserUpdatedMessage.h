#pragma once

#include "account/VexmoUserData.h"
#include "services/bus/Courier.h"

namespace vexmo::account {

// The server has changed the player's account.
struct UserUpdatedMessage : services::IBroadcasterMessage {
  std::shared_ptr<const VexmoUserData> UserData;

  std::string ToString() const { return fmt::format("[UserUpdatedMessage] {}", UserData ? UserData->ToString() : ""); }
};

}  // namespace vexmo::account
