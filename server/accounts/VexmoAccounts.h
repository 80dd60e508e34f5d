#pragma once

#include "account/VexmoUser.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

// What everybody may know of a player who has an account.
account::VexmoUser DescribePlayer(Call& call, int64_t userId);

}  // namespace vexmo::server
