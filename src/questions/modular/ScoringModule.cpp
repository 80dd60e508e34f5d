#include "questions/modular/ScoringModule.h"

#include "services/texts/Localisation.h"

namespace vexmo::questions {

const RegisterComponent<ScoringModule> scoringModule("ScoringModule");
const RegisterComponent<PointsDisplayModule> pointsDisplayModule("PointsDisplayModule");

int ScoringModule::UpdateScore(bool correct) {
  const int points = correct ? 1 : 0;
  _totalScore += points;
  return points;
}

void PointsDisplayModule::ShowPoints(int points) {
  _text->Content = services::Localisation::Text("RATING_POINTS") + ": " + std::to_string(points);
}

}  // namespace vexmo::questions
