#pragma once

namespace vexmo::multiplayer {

// Before the hub is made.
void Start();

}  // namespace vexmo::multiplayer
