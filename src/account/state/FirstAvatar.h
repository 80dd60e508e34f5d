#pragma once

#include "account/state/PersistedState.h"

namespace vexmo::account {

// Gives a player a look to begin with, unsaved on the server. Whatever is chosen on any device counts as later.
void BeginWithAvatar(VexmoPersistedPublicUserState& state, services::CosmeticsAvatarPublicData avatar);

// A guest makes an account to keep this look, but the server may be away, or the name taken: it waits for the account.
// None forgets it.
void KeepGuestsLook(std::optional<services::CosmeticsAvatarPublicData> look);
void WearKeptLook(VexmoPersistedPublicUserState& state);  // nothing before the account has come

}  // namespace vexmo::account
