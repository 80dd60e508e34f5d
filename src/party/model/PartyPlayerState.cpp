/*
 * Keeps the means of a player's rounds without the rounds themselves, and can work a single round
 * out of two states again.
 */
#include "party/model/PartyPlayerState.h"

#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"

namespace vexmo::party {

float ToRatio(float value) { return std::isnan(value) ? 0 : Clamp(value, 0, 1); }

void PartyPlayerState::GameCompleted(int score, float correctRatio, float timerRatio) {
  // Taken before CorrectRatio and Attempts change. One round at 0.5 correct and 0.8 time, then one
  // at 1 and 0.5, give 1.5 / 2 = 0.75 and (0.5 + 0.4) / 1.5 = 0.6.
  const float earlierWeight = CorrectRatio * float(Attempts);
  const float weight = earlierWeight + correctRatio;
  CorrectRatio = ToRatio(weight / float(Attempts + 1));
  TimeRatio = weight == 0 ? 0 : ToRatio((correctRatio * timerRatio + earlierWeight * TimeRatio) / weight);
  Score += score;
  ++Attempts;
  Log::Information("CorrectRatio = {}, TimeRatio = {}, gameCorrectRatio = {}, gameTimerRatio = {}", CorrectRatio,
                   TimeRatio, correctRatio, timerRatio);
}

void PartyPlayerState::Redo(const PartyPlayerState& from, const PartyPlayerState& to) {
  if (to.Attempts == from.Attempts) return;
  const auto correct = [](const PartyPlayerState& state) { return state.CorrectRatio * float(state.Attempts); };
  // Undoes the mean: 0.75 * 2 - 0.5 * 1 = 1 is the round's own ratio. Rounding may push it
  // slightly out of range, hence ToRatio.
  const float ratio = ToRatio(correct(to) - correct(from));
  const float timed = correct(to) * to.TimeRatio - correct(from) * from.TimeRatio;
  GameCompleted(int(to.Score - from.Score), ratio, ratio > 0 ? ToRatio(timed / ratio) : 0);
}

}  // namespace vexmo::party
