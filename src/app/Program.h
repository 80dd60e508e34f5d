#pragma once

#include <string>

namespace vexmo::app {

// Runs the game from its first scene until the player leaves, or through a walk.
//   --walk FILE       play a text file in place of a person, without a window
//   --pictures FOLDER where the walk's pictures go
//   --size 1080x1920  of the window in pixels
int Run(int count, char** arguments, const std::string& firstScene);

}  // namespace vexmo::app
