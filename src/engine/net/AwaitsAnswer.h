#pragma once

namespace vexmo {

// Lets every HttpRequest go on, and says whether one isn't done. The long poll for pushes, always under way, doesn't
// count.
bool AwaitsAnswer();

// How long the network has been silent, whoever asked.
double SecondsSinceAnswer();

}  // namespace vexmo
