#pragma once

#include <functional>
#include <string>

namespace vexmo::app {

class Walk;

// Runs the game from its first scene until the player leaves, or through a walk.
//   --walk FILE       play a text file in place of a person, without a window
//   --pictures FOLDER where the walk's pictures go
//   --size 1080x1920  of the window in pixels
//   --link ADDRESS    that the game is opened by
// What has to stand before the first scene is prepared at each start: a walk may start the game again.
// A walk may be taught the program's own steps before it begins.
int Run(int count, char** arguments, const std::string& firstScene, const std::function<void()>& prepare = {},
        const std::function<void(Walk&)>& teach = {});

}  // namespace vexmo::app
