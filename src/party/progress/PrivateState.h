#pragma once

#include "account/state/VexmoUserStateMethods.h"
#include "backend/HubModules.h"

namespace vexmo::party {

// The document with the player's claims, and the levels that wait for their box.
inline account::VexmoPersistedUserState& PrivateState() {
  return backend::FindModule<account::VexmoUserStateMethods>()->PrivateClientOnlyReadWriteTypeData();
}

}  // namespace vexmo::party
