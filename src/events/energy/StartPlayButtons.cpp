#include "events/energy/StartPlayButtons.h"

#include "engine/core/Strings.h"
#include "engine/objects/ComponentClass.h"
#include "events/energy/EnergyController.h"
#include "events/energy/PurchaseEntryManager.h"
#include "events/framework/GameEventService.h"
#include "services/bus/Broadcaster.h"
#include "services/texts/Localisation.h"
#include "services/time/TimeExtensions.h"

namespace vexmo::events {

void StartPlayButtons::Start() {
  for (const auto& button : {_playButton, _payButton})
    button->OnClick.Add({this, &StartPlayButtons::PlayButtonPressed});
  services::Broadcaster::Subscribe<EnergyUpdated>().Do({this, &StartPlayButtons::OnEnergyUpdated});
  UpdateButtons();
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
  for (const auto& button : {_playButton, _payButton}) button->SetInteractable(isInteractable);
  _videoButton->GetComponent<ui::VXButton>()->SetInteractable(isInteractable);
}

void StartPlayButtons::UpdateButtons() {
  const bool hasEnergy = PurchaseEntryManager::GetEnergy() > 0;
  const auto price = PurchaseEntryManager::GetCoinPrice();
  _playButton->Object().SetActive(hasEnergy);
  _nextTry->Object().SetActive(!hasEnergy);
  _payButton->Object().SetActive(price.has_value());
  if (!price) return;
  _priceText->Content = std::to_string(*price);
  _entry = PurchaseEntryManager::OfferEntry(
      economy::ChangeCoinBalanceData::EventEntry,
      [](const EventPurchaseData& paid) { PurchaseEntryManager::OnPurchaseResult()(paid); });
  _entry.OnChanged = {this, &StartPlayButtons::UpdateButtons};
}

void StartPlayButtons::OnEnergyUpdated(const EnergyUpdated& energy) {
  _nextTry->Text->Content =
      FillIn(services::Localisation::Text("single_mode_free_try_in"),
             {services::TimeExtensions::GetUnitsText(energy.TimeUntilNextEnergy, 2, services::TimeUnit::Minute)});
  UpdateButtons();
}

void StartPlayButtons::PlayButtonPressed() {
  Log::Information("PLAY BUTTON PRESSED!");
  if (CloseIfOver()) return;
  _playButton->Object().IsActive() ? PurchaseEntryManager::PurchaseWithEnergy() : void(economy::Buy(_entry));
}

bool StartPlayButtons::CloseIfOver() {
  GameEventService& service = GameEventService::Instance();
  if (service.GetEventState() == EventState::Active) return false;
  service.CloseEvent();
  return true;
}

const Register<StartPlayButtons> registered;

}  // namespace vexmo::events
