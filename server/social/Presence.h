#pragma once

#include "server/core/Handlers.h"

namespace vexmo::server {

// Every request says what its player is doing, and that the player is there.
void NotePresence(Call& call, const Json& request);
std::vector<int64_t> PeopleOnline(Call& call);  // who were there in the last minutes

}  // namespace vexmo::server
