#pragma once

#include <functional>
#include <string>

#include "app/Options.h"

namespace vexmo::walks {
class Walk;
}

namespace vexmo::app {

// Runs the game from its first scene until the player leaves, or through a walk.
// What has to stand before the first scene is prepared at each start: a walk may start the game again.
// A walk may be taught the program's own steps before it begins.
int Run(const Options& options, const std::string& firstScene, const std::function<void()>& prepare = {},
        const std::function<void(walks::Walk&)>& teach = {});

}  // namespace vexmo::app
