#pragma once

#include "account/state/PersistedState.h"

namespace vexmo::account {

// Gives a player a look to begin with, unsaved on the server. Whatever is chosen on any device counts as later.
void BeginWithAvatar(VexmoPersistedPublicUserState& state, services::CosmeticsAvatarPublicData avatar);

// A guest makes an account to keep this look, and the game may be closed before the account has come. None forgets it.
void KeepGuestsLook(std::optional<services::CosmeticsAvatarPublicData> look);
void WearKeptLook(VexmoPersistedPublicUserState& state);  // at the next login, if the account has come

}  // namespace vexmo::account
