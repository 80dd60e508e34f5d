#pragma once

#include "server/rooms/Lobby.h"

namespace vexmo::server {

// By either of them, or since one of the two is gone.
bool IsBlockedBetween(Call& call, int64_t one, int64_t other);
bool HasAdded(Call& call, int64_t userId, int64_t other);  // as a friend, which asks for no consent
void RefuseBlocked(Call& call, int64_t other);
void Block(Lobby& lobby, Call& call, int64_t other);  // their invitations end
void Unblock(Call& call, int64_t other);

}  // namespace vexmo::server
