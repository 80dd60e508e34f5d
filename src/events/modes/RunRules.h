#pragma once

namespace vexmo::events {

struct TimeBasedScoreConfig;

// For a right answer; `timeLeft` runs from 1 down to 0.
int TimeBasedScore(const TimeBasedScoreConfig& config, float timeLeft);

}  // namespace vexmo::events
