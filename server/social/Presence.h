#pragma once

#include "server/core/Handlers.h"

namespace vexmo::server {

// Every request says what its player is doing, and that the player is there.
void NotePresence(Call& call, const Json& request);

}  // namespace vexmo::server
