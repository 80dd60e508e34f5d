#include "solo/single/boss/SingleModeParticipantController.h"

#include "services/texts/Localisation.h"

namespace vexmo::solo {

const RegisterComponent<SingleModeParticipantController> singleModeParticipant("SingleModeParticipantController");

void SingleModeParticipantController::InitAsBoss(const std::string& nameTerm, int bossId, int maxScore) {
  _bossIcon->SetBossIcon(bossId);
  Reset(services::Localisation::Text(nameTerm), maxScore, false);
}

// The timer takes the place of the player's face.
void SingleModeParticipantController::SetQuestionActiveMode(bool active) {
  const float activeScale = _isLocalUser ? 1.2f : 0.65f;
  Tween::Scale(_avatarContainer->Object(), active ? activeScale : 1, 0.5).Ease(Ease::OutBack.Overshooting(1.5f));
  Tween::Alpha(*_nameBadge, active ? 0 : 1, 0.4).Ease(Ease::InOutCubic);
  if (_isLocalUser) Tween::Alpha(*_avatarContainer, active ? 0 : 1, 0.15).Ease(Ease::InOutCubic);
}

}  // namespace vexmo::solo
