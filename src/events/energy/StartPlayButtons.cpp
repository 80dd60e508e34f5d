#include "events/energy/StartPlayButtons.h"

#include "engine/objects/ComponentClass.h"
#include "events/energy/EnergyController.h"
#include "events/energy/PurchaseEntryManager.h"
#include "events/framework/GameEventService.h"
#include "services/bus/Broadcaster.h"

namespace vexmo::events {

void StartPlayButtons::Start() {
  _playButton->OnClick.Add({this, &StartPlayButtons::PlayButtonPressed});
  services::Broadcaster::Subscribe<EnergyUpdated>().Do({this, &StartPlayButtons::OnEnergyUpdated});
  UpdatePlayButton();
  UpdateRVState();
}

void StartPlayButtons::SetRewardedVideoPlacementName(std::string placementName) {
  _placementName = std::move(placementName);
  UpdateRVState();
}

void StartPlayButtons::UpdateRVState() {
  _videoButton->Init(_placementName, &PurchaseEntryManager::PurchaseWithAd, [] { return !CloseIfOver(); });
}

void StartPlayButtons::SetInteractable(bool isInteractable) {
  _playButton->SetInteractable(isInteractable);
  _videoButton->GetComponent<ui::VXButton>()->SetInteractable(isInteractable);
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
  isPaying ? _playButton->Object().MoveToBack() : _playButton->Object().MoveToFront();  // never a price where it was free
  _costContainer->SetActive(isPaying);
  _energyContainer->SetActive(!isPaying);
  _priceText->Content = std::to_string(model.RetryCost);
  _entry.reset();
  if (!isPaying) return;
  _entry = PurchaseEntryManager::OfferEntry(
      economy::ChangeCoinBalanceData::EventEntry,
      [](const EventPurchaseData& paid) { PurchaseEntryManager::OnPurchaseResult()(paid); });
  _entry->OnChanged = {this, &StartPlayButtons::UpdatePlayButton};
}

void StartPlayButtons::PlayButtonPressed() {
  Log::Information("PLAY BUTTON PRESSED!");
  if (CloseIfOver()) return;
  _entry ? void(economy::Buy(*_entry)) : PurchaseEntryManager::PurchaseWithEnergy();
}

bool StartPlayButtons::CloseIfOver() {
  GameEventService& service = GameEventService::Instance();
  if (service.GetEventState() == EventState::Active) return false;
  service.CloseEvent();
  return true;
}

const Register<StartPlayButtons> registered;

}  // namespace vexmo::events
