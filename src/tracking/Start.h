#pragma once

namespace vexmo::tracking {

// Once, before the first scene: lets the ground report to tracking, and starts the outside services.
void Start();

}  // namespace vexmo::tracking
