#pragma once

#include "engine/core/Function.h"

namespace vexmo::social {

// Opens the share sheet with a challenge from the local player, and reports what became of it.
void ShareInvite(Action<> onReported = {});

}  // namespace vexmo::social
