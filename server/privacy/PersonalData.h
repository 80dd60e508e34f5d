#pragma once

#include "server/core/Handlers.h"

namespace vexmo::server {

// All that the server keeps of a player, found by the column "user" of any table, so that a new table is covered.

// By table, as lists of rows. What opens the account is left out.
Json CollectDataOf(Call& call, int64_t userId);

// The account stays as a nameless shell that nobody can enter: others' rooms name its id, which is never given again.
void EraseDataOf(Call& call, int64_t userId);

}  // namespace vexmo::server
