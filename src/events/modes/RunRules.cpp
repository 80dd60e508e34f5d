/*
 * Computes the points for a right answer: a base plus a bonus for the time left.
 */
#include "events/modes/RunRules.h"

#include <cmath>

#include "events/framework/EventGameViewModel.h"

namespace vexmo::events {

// The bonus is rounded up: base 10, coefficient 15 and half the time left give 10 + ceil(7.5) =
// 18. With no time left the base remains.
int TimeBasedScore(const TimeBasedScoreConfig& config, float timeLeft) {
  return config.BaseScore + int(std::ceil(timeLeft * float(config.TimeCoefficient)));
}

}  // namespace vexmo::events
