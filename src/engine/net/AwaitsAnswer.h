#pragma once

namespace vexmo {

// Lets every HttpRequest go on, and says whether one isn't done. The long poll for pushes, always under way, doesn't
// count.
bool AwaitsAnswer();

// How long the network has been silent while the game was awake, whoever asked.
double SecondsSinceAnswer();
// Any answer proves the line. The moment is one of Clock::WatchedTime().
bool HasAnsweredSince(double moment);

}  // namespace vexmo
