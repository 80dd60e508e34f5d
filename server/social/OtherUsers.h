#pragma once

#include "server/rooms/Lobby.h"

namespace vexmo::server {

bool IsBlockedBetween(Call& call, int64_t one, int64_t other);  // by either of them
void RefuseBlocked(Call& call, int64_t other);
void Block(Lobby& lobby, Call& call, int64_t other);  // their invitations end
void Unblock(Call& call, int64_t other);

}  // namespace vexmo::server
