#include "questions/modular/ScoringModule.h"

namespace vexmo::questions {

const RegisterComponent<ScoringModule> scoringModule("ScoringModule");

int ScoringModule::UpdateScore(bool correct) {
  const int points = correct ? 1 : 0;
  _totalScore += points;
  return points;
}

}  // namespace vexmo::questions
