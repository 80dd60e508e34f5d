#pragma once

#include "server/rooms/duel/Duel.h"

namespace vexmo::server {

// A person who has never won, or mostly lost among their first few duels. They are given easier ones.
bool IsBeginner(Call& call, int64_t userId);

// Writes ratings, the ranking and the counts of both players, and tells the room. The loser is 0 after a draw.
void BookResult(Call& call, Room& room, const Duel& duel, int64_t loser);

}  // namespace vexmo::server
