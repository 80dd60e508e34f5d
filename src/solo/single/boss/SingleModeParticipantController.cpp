/*
 * Sets up a column for the boss: the icon by its id, then the localised name and the highest
 * score.
 */
#include "solo/single/boss/SingleModeParticipantController.h"

#include "services/texts/Localisation.h"

namespace vexmo::solo {

void SingleModeParticipantController::InitAsBoss(const std::string& nameTerm, int bossId, int maxScore) {
  _bossIcon->SetBossIcon(bossId);
  Reset(services::Localisation::Text(nameTerm), maxScore, false);
}

const Register<SingleModeParticipantController> registered;

}  // namespace vexmo::solo
