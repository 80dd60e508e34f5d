/*
 * Keeps a pool of markers and moves each under the layout of the answer its opponent chose.
 * InitAvatars has to come first, since SetAnswerForOpponent looks the marker up by index.
 */
#include "party/round/PartyAvatarAnswerController.h"

#include "party/model/PartyEventData.h"

namespace vexmo::party {

void PartyAvatarAnswerController::InitAvatars(const PartyEventData& event) {
  const auto& opponents = event.GetCurrentGameData()->GetOpponents();
  for (size_t slot = 0; slot < opponents.size(); ++slot) {
    // With 2 markers and 3 opponents, only slot 2 creates a new one.
    if (slot == _instantiatedMarkers.size()) _instantiatedMarkers.push_back(&Instantiate(*_markerTemplate, &Object()));
    _instantiatedMarkers[slot]->SetAvatar(opponents[slot].GetPlayer()->GetCosmeticsData());
  }
  // Includes markers left over from a round with more opponents.
  HideAllMarkers();
}

void PartyAvatarAnswerController::HideAllMarkers() {
  for (const auto& marker : _instantiatedMarkers) marker->DisableAndKill();
}

void PartyAvatarAnswerController::SetAnswerForOpponent(int opponentIndex, int answerIndex) {
  PartyAvatarMarker& marker = *_instantiatedMarkers.at(opponentIndex);
  _avatarAnswerLayouts.at(answerIndex)->AddMarker(marker);
  marker.EnableAndAnimateIn(answerIndex);
}

const Register<PartyAvatarAnswerController> registered;

}  // namespace vexmo::party
