#pragma once

#include "server/core/Handlers.h"

namespace vexmo::server {

bool IsBlockedBetween(Call& call, int64_t one, int64_t other);  // by either of them
void RefuseBlocked(Call& call, int64_t other);
void Block(Call& call, int64_t other);
void Unblock(Call& call, int64_t other);

}  // namespace vexmo::server
