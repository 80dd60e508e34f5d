/*
 * Offers the ways into the next game: the play button while there is energy, else the wait text
 * and, where a coin price exists, the pay button, with a video button alongside. Start connects
 * the buttons and subscribes to energy changes, and each change runs UpdateButtons again. Both the
 * presses and the video button's condition go through CloseIfOver, which closes an event that is
 * no longer active.
 */
#include "events/energy/StartPlayButtons.h"

#include "economy/shop/TimeFormatHelper.h"
#include "engine/objects/ComponentClass.h"
#include "events/energy/EnergyController.h"
#include "events/energy/PurchaseEntryManager.h"
#include "events/framework/GameEventService.h"
#include "services/bus/Broadcaster.h"

namespace vexmo::events {

void StartPlayButtons::Start() {
  for (const auto& button : {_playButton, _payButton})
    button->OnClick.Add({this, &StartPlayButtons::PlayButtonPressed});
  services::Broadcaster::Subscribe<EnergyUpdated>().Do({this, [this](const auto&) { UpdateButtons(); }});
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
  if (const auto* energy = GameEventService::Instance().EnergyController())
    _nextTry->Text->Content = economy::TimeFormatHelper::GetFreeTryText(energy->GetTimeUntilNextEnergy());
  _payButton->Object().SetActive(price.has_value());
  // Without a price the old offer stays in _entry, but the pay button that would use it is hidden
  // by now.
  if (!price) return;
  _priceText->Content = std::to_string(*price);
  _entry = PurchaseEntryManager::OfferEntry(
      economy::ChangeCoinBalanceData::EventEntry,
      [](const EventPurchaseData& paid) { PurchaseEntryManager::OnPurchaseResult()(paid); });
  // A change in the offer leads back here, which reads the price again and makes a new offer.
  _entry.OnChanged = {this, &StartPlayButtons::UpdateButtons};
}

void StartPlayButtons::PlayButtonPressed() {
  Log::Information("PLAY BUTTON PRESSED!");
  if (CloseIfOver()) return;
  // Both buttons share this handler. UpdateButtons shows the play button only with energy, so its
  // being active means that the press pays with energy.
  _playButton->Object().IsActive() ? PurchaseEntryManager::PurchaseWithEnergy() : void(economy::Buy(_entry));
}

// More than a question: when it answers true, it has closed the event.
bool StartPlayButtons::CloseIfOver() {
  GameEventService& service = GameEventService::Instance();
  if (service.GetEventState() == EventState::Active) return false;
  service.CloseEvent();
  return true;
}

const Register<StartPlayButtons> registered;

}  // namespace vexmo::events
