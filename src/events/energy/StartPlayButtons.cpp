#include "events/energy/StartPlayButtons.h"

#include "ads/AdsService.h"
#include "engine/objects/ComponentClass.h"
#include "events/energy/EnergyController.h"
#include "events/energy/PurchaseEntryManager.h"
#include "events/framework/GameEventService.h"
#include "services/bus/Broadcaster.h"

namespace vexmo::events {

const RegisterComponent<StartPlayButtons> startPlayButtons("StartPlayButtons");

void StartPlayButtons::Start() {
  _playButton->OnClick.Add({this, &StartPlayButtons::PlayButtonPressed});
  _videoButton->OnClick.Add({this, &StartPlayButtons::VideoButtonPressed});
  auto& video = ads::AdsService::Instance().RewardedVideo;
  video.OnReady.Add({this, &StartPlayButtons::UpdateRVState});
  video.OnVideoReward.Add({this, &StartPlayButtons::OnVideoReward});
  services::Broadcaster::Subscribe<EnergyUpdated>().Do({this, &StartPlayButtons::OnEnergyUpdated});
  UpdatePlayButton();
  UpdateRVState();
}

void StartPlayButtons::SetRewardedVideoPlacementName(std::string placementName) {
  _placementName = std::move(placementName);
  UpdateRVState();
}

void StartPlayButtons::UpdateRVState() {
  PurchaseEntryManager::SetAdButtonState(_videoButton->Object(), _placementName);
}

void StartPlayButtons::SetInteractable(bool isInteractable) {
  _playButton->SetInteractable(isInteractable);
  _videoButton->SetInteractable(isInteractable);
}

StartPlayButtonsModel StartPlayButtons::ReadModel() {
  const auto price = PurchaseEntryManager::GetEnergy() > 0 ? std::nullopt : PurchaseEntryManager::GetCoinPrice();
  if (!price) return {};
  return {StartPlayButtonsModel::PlayButtonState::Paying, *price};
}

void StartPlayButtons::UpdatePlayButton() {
  const StartPlayButtonsModel model = ReadModel();
  const bool isPaying = model.State == StartPlayButtonsModel::PlayButtonState::Paying;
  _playButton->Object().SetActive(isPaying || PurchaseEntryManager::GetEnergy() > 0);  // not every event takes coins
  _costContainer->SetActive(isPaying);
  _energyContainer->SetActive(!isPaying);
  _priceText->Content = std::to_string(model.RetryCost);
}

void StartPlayButtons::PlayButtonPressed() {
  Log::Information("PLAY BUTTON PRESSED!");
  if (auto& service = GameEventService::Instance(); service.GetEventState() != EventState::Active)
    service.CloseEvent();
  else if (PurchaseEntryManager::GetEnergy() > 0)
    PurchaseEntryManager::PurchaseWithEnergy();
  else
    PurchaseEntryManager::PurchaseWithCoins();
}

void StartPlayButtons::VideoButtonPressed() { ads::AdsService::Instance().RewardedVideo.TryShow(_placementName); }

void StartPlayButtons::OnVideoReward(const std::string& placement) {
  if (placement == _placementName && IsActiveAndEnabled()) PurchaseEntryManager::PurchaseWithAd();
}

}  // namespace vexmo::events
