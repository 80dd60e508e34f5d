/*
 * Runs the shell around an open event: it puts views below the top bar through a displayer,
 * switches the parts of the bar, and has the energy controller broadcast at intervals. A model
 * must be set before a component is shown or the leaderboard opened, since both go through its
 * service. An entry is granted at once when there is energy, or else the caller's callback is
 * handed to a popup. The back button just publishes a message and leaves the reaction to its
 * subscribers.
 */
#include "events/shell/EventMainView.h"

#include "economy/counters/CurrencyCounter.h"
#include "economy/store/ShopHelper.h"
#include "engine/objects/ComponentClass.h"
#include "events/energy/EnergySystem.h"
#include "events/energy/PurchaseEntryManager.h"
#include "events/framework/EventMessages.h"
#include "events/framework/GameEventService.h"
#include "events/leagues/SlottedLeagueHelpers.h"
#include "services/bus/Broadcaster.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

using services::CurrencyType;

void EventMainView::Awake() {
  _backButton->OnClick.Add({this, &EventMainView::OnBackButton});
  _leaderboardButton->OnClick.Add({this, &EventMainView::OnLeaderboardButton});
}

void EventMainView::SetModel(const ui::ViewModelRef& viewModel) {
  _model = ui::ModelAs<EventMainViewModel>(viewModel);
  // Listeners and the timer of the previous model go before the null check, so that setting a null
  // model also ends them.
  OnLeaderboardButtonPressed.Clear();
  _energyCheck.Cancel();
  if (!_model) return;
  _currencyCounter->Init(CurrencyType::Coins, this, true,
                         [](CurrencyType type) { economy::ShopHelper::OpenShopPopup(type); });
  const auto check = [this] {
    // The controller is fetched anew at each tick, and a tick without one does nothing.
    if (auto* energy = _model->Service->EnergyController()) energy->Broadcast();
  };
  // With no energy system in the model the timer is not started, and _energyCheck stays cancelled.
  if (EnergySystem()) _energyCheck = DelayedCall::Every(0.05, 0.95, {this, check});
}

void EventMainView::ShowComponent(const ui::UIViewController* viewTemplate, Action<ui::UIViewController*> onCreated,
                                  const ui::ViewModelRef& model) {
  // Worked out again with each component shown, because the player's standing may have changed
  // since the last one.
  UpdateLeaderboard();
  _displayer->ShowView(viewTemplate, model, this, nullptr, std::move(onCreated));
}

// The arrow tells where the player would go if the event ended now.
void EventMainView::UpdateLeaderboard() {
  const EventData* event = _model->Service->CurrentEventData().get();
  // Without leagues the direction is fixed at 1, so the icon shows the up arrow. With leagues, -1
  // gives the down arrow and 0 hides the icon.
  const int direction =
      SlottedLeagueHelpers::EnabledLeagues(event) ? SlottedLeagueHelpers::GetNextPlayerLeague(*event).Direction : 1;
  _leaderboardIcon->Object().SetActive(direction != 0);
  _leaderboardIcon->SetSprite(direction < 0 ? _arrowDown : _arrowUp);
}

void EventMainView::EnableTopBarComponents(const TopBarComponents& components) {
  using Part = EventMainViewComponents;
  // A part that is not listed gets switched off, so the list must name the whole bar and not just
  // the changes. An empty list leaves the spacing alone visible.
  const auto has = [&](Part part) { return std::ranges::count(components, part) > 0; };
  _backButton->Object().SetActive(has(Part::BackButton));
  _currencyCounter->Object().SetActive(has(Part::Currency));
  _energyBar->SetActive(has(Part::EnergyBar));
  _leaderboardButton->Object().SetActive(has(Part::LeaderboardButton));
  _leaderboardButtonDisabled->SetActive(has(Part::LeaderboardButtonDisabled));
  _spacing->SetActive(!has(Part::LeaderboardButton) && !has(Part::LeaderboardButtonDisabled));
}

void EventMainView::PurchaseEntry(Action<EventPurchaseData> onResult, PurchaseEntryBadgeModel badge) {
  // Here onResult runs before PurchaseEntry returns, and the badge goes unused. Callers must be
  // ready for an answer both now and later.
  if (PurchaseEntryManager::GetEnergy() > 0) return onResult({true, tracking::EventPurchaseType::Energy, 1});
  const auto model = std::make_shared<PurchaseEntryPopupModel>();
  // From here on the model must hold an energy system, as EnergySystem() returns null without one.
  model->SingleEntryCost = EnergySystem()->GetCurrentPurchaseOneEnergyCost();
  model->OnPurchaseResult = std::move(onResult);
  model->badgeModel = std::move(badge);
  ui::UISystem::Instance()->ShowPopup(_purchaseEntryPopup, model);
}

void EventMainView::OnLeaderboardButton() {
  _model->Service->StartLeaderboard();
  OnLeaderboardButtonPressed();
}

void EventMainView::OnBackButton() { services::Broadcaster::Publish(EventMainBackButton()); }

const Register<EventMainView> registered;

}  // namespace vexmo::events
