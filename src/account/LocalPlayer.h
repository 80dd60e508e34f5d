#pragma once

#include "account/VexmoUserMethods.h"
#include "account/state/PersistedState.h"

// The account and the documents of whoever plays on this device. They are there before the login too, empty.
namespace vexmo::account {

VexmoUserMethods& UserMethods();
VexmoPersistedUserData& UserData();
VexmoPersistedUserState& PrivateState();
VexmoPersistedPublicUserState& PublicState();

}  // namespace vexmo::account
