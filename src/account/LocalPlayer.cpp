/*
 * Each function looks up its object in Assets by type and name at every call, so no reference is
 * kept here in between.
 */
#include "account/LocalPlayer.h"

namespace vexmo::account {

VexmoUserMethods& UserMethods() { return Assets::Named<VexmoUserMethods>("VexmoUserMethods"); }
VexmoPersistedUserData& UserData() { return Assets::Named<VexmoPersistedUserData>("UserData"); }
VexmoPersistedUserState& PrivateState() { return Assets::Named<VexmoPersistedUserState>("PrivateState"); }
VexmoPersistedPublicUserState& PublicState() { return Assets::Named<VexmoPersistedPublicUserState>("PublicState"); }

}  // namespace vexmo::account
