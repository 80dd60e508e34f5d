#pragma once

#include <memory>

namespace vexmo::tracking {

struct RuntimeParameters;

// Events tell of a game mode for as long as somebody holds it, then again of the one that was entered before it. With
// the last one ends its round.
using GameMode = std::shared_ptr<const RuntimeParameters>;

}  // namespace vexmo::tracking
