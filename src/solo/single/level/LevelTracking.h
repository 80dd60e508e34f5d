#pragma once

#include "solo/single/SingleModeGameData.h"

namespace vexmo::solo {

void TrackLevelStarted(const SingleModeGameData& level);
// A quiz level is told before its victory is booked, a boss after that: both name the level that is current then.
void TrackLevelFinished(const SingleModeGameData& level, bool won, int score, int opponentScore);

}  // namespace vexmo::solo
