/*
 * Adds 1 or 0 to the running total and hands back just that amount.
 */
#include "questions/modular/ScoringModule.h"

namespace vexmo::questions {

int ScoringModule::UpdateScore(bool correct) {
  const int points = correct ? 1 : 0;
  _totalScore += points;
  return points;
}

const Register<ScoringModule> registered;

}  // namespace vexmo::questions
