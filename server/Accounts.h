#pragma once

#include "connector/records/Users.h"
#include "server/Handlers.h"

namespace vexmo::server {

// What everybody may know of a player; the id alone of somebody without an account.
connector::User UserOf(Call& call, int64_t userId);
// The player's own account, without a session.
connector::SessionUser SessionUserOf(Call& call, int64_t userId);

}  // namespace vexmo::server
