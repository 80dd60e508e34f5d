#pragma once

#include "server/core/Handlers.h"

namespace vexmo::server {

// Each of the two stands in the other's list.
void Befriend(Call& call, int64_t one, int64_t other);
void EndInvites(Call& call, int64_t one, int64_t other);  // whoever sent them

}  // namespace vexmo::server
