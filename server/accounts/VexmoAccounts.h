#pragma once

#include "account/VexmoUser.h"
#include "server/core/Handlers.h"

namespace vexmo::server {

// What everybody may know of a player who has an account.
account::VexmoUser DescribePlayer(Call& call, int64_t userId);
// That of the last login, such as "en_GB"; `otherwise` for who has never chosen one.
std::string LocaleOf(Call& call, int64_t userId, const std::string& otherwise);

}  // namespace vexmo::server
