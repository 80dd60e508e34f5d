#pragma once

namespace vexmo::social {

// Opens the share sheet with a challenge from the local player, and reports what became of it.
void ShareInvite();

}  // namespace vexmo::social
