#pragma once

namespace vexmo::shell {

// Before the first scene, and before the outside services are started.
void Start();

}  // namespace vexmo::shell
