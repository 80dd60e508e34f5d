#pragma once

#include "server/core/Handlers.h"

namespace vexmo::server {

// What the server counts for a player by itself, such as "WonGames:default", in all periods that run now. `rival` is 0
// unless it is counted against one.
void Count(Call& call, int64_t userId, const std::string& name, int value, int64_t rival = 0);
void CountForAllTime(Call& call, int64_t userId, const std::string& name, int value);  // and in no shorter period
int CountedForAllTime(Call& call, int64_t userId, const std::string& name, int64_t rival = 0);
int64_t LastCounted(Call& call, int64_t userId, const std::string& name, int64_t rival = 0);  // 0 for never

}  // namespace vexmo::server
