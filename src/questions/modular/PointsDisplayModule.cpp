/*
 * Writes a score into the module's label as the localised RATING_POINTS text, a colon and the
 * number.
 */
#include "questions/modular/PointsDisplayModule.h"

#include "services/texts/Localisation.h"

namespace vexmo::questions {

const RegisterComponent<PointsDisplayModule> pointsDisplayModule("PointsDisplayModule");

void PointsDisplayModule::ShowPoints(int points) {
  _text->Content = services::Localisation::Text("RATING_POINTS") + ": " + std::to_string(points);
}

}  // namespace vexmo::questions
