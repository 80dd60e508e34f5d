#pragma once

#include "account/state/PersistedState.h"

namespace vexmo::account {

// Gives a player a look to begin with, unsaved on the server. Whatever is chosen on any device counts as later.
void BeginWithAvatar(VexmoPersistedPublicUserState& state, services::CosmeticsAvatarPublicData avatar);

}  // namespace vexmo::account
