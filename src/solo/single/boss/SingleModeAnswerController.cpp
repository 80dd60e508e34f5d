/*
 * Keeps a pool of markers that grows to the number of opponents and is used again by later calls.
 * After the avatars are set, all markers are hidden, including those left over from a game with
 * more opponents.
 */
#include "solo/single/boss/SingleModeAnswerController.h"

#include "engine/objects/Template.h"

namespace vexmo::solo {

void SingleModeAnswerController::InitAvatars(const SingleModeGameData& gameData) {
  for (size_t index = 0; index < gameData.Opponents.size(); ++index) {
    if (index == _instantiatedMarkers.size()) _instantiatedMarkers.push_back(Instantiate(*_markerTemplate, &Object()));
    _instantiatedMarkers[index]->SetAvatar(gameData.Opponents[index].Player.GetCosmeticsData());
  }
  HideAllMarkers();
}

void SingleModeAnswerController::HideAllMarkers() {
  for (const auto& marker : _instantiatedMarkers) marker->DisableAndKill();
}

const Register<SingleModeAnswerController> registered;

}  // namespace vexmo::solo
