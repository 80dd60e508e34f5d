#pragma once

namespace vexmo::social {

// Once, before the first scene.
void Start();

}  // namespace vexmo::social
