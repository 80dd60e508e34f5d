#include "party/round/PartyAvatarAnswerController.h"

#include "party/model/PartyEventData.h"

namespace vexmo::party {

namespace {
const RegisterComponent<PartyAvatarMarker> registeredMarker("PartyAvatarMarker");
const RegisterComponent<PartyAnswerAvatarLayout> registeredLayout("PartyAnswerAvatarLayout");
const RegisterComponent<PartyAvatarAnswerController> registered("PartyAvatarAnswerController");
}  // namespace

void PartyAvatarMarker::DisableAndKill() {
  Tween::StopAllOf(_userAvatar->Object());
  Tween::StopAllOf(*_canvasGroup);
  Object().SetActive(false);
}

// The layout places the marker, so it is the face inside that slides.
void PartyAvatarMarker::EnableAndAnimateIn(int answerIndex) {
  Object().SetActive(true);
  _userAvatar->Transform().AnchoredPosition.x = answerIndex % 2 == 0 ? -100 : 100;
  Tween::AnchoredPosition(_userAvatar->Object(), OnlyX(0), 0.5).InWholeUnits();
  Tween::Alpha(*_canvasGroup, 1, 0.1).From(0).Delay(0.1);
}

void PartyAnswerAvatarLayout::AddMarker(PartyAvatarMarker& marker) {
  marker.Object().SetParent(&Object());
  marker.Transform().SetLocalPosition({});
}

void PartyAvatarAnswerController::InitAvatars(const PartyEventData& event) {
  const auto& opponents = event.GetCurrentGameData()->GetOpponents();
  for (size_t slot = 0; slot < opponents.size(); ++slot) {
    if (slot == _instantiatedMarkers.size()) _instantiatedMarkers.push_back(&Instantiate(*_markerTemplate, &Object()));
    _instantiatedMarkers[slot]->SetAvatar(opponents[slot].GetPlayer()->GetCosmeticsData());
  }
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

}  // namespace vexmo::party
