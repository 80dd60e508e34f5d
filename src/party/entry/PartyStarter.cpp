/*
 * Takes a tap on an entry button to the start of a round. Ticket entries go through an economy
 * offer whose delivery tracks the entry and calls PlayEvent; a video gets there through
 * PlayAsReward, which notes a fee of its own. TrackEntry must run before PlayEvent, because it
 * sets the _gameMode that PlayEvent takes over. PlayEvent then locks the buttons and runs the play
 * action, at once or after the open popups have closed.
 */
#include "party/entry/PartyStarter.h"

#include "economy/currency/CurrencyManager.h"
#include "economy/rewards/EntryFee.h"
#include "party/entry/EntryChecks.h"
#include "party/entry/PartyModeEventViewController.h"
#include "party/model/PartyCompletedContext.h"
#include "party/model/PartyEventData.h"
#include "tracking/Tracking.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/popups/UIPopupDisplayer.h"

namespace vexmo::party {

using namespace tracking;
using economy::ChangeTicketBalanceData;
using economy::CurrencyManager;
using services::CurrencyType;

namespace {

bool HasTickets(int amount) { return CurrencyManager::Instance()->CanAfford(CurrencyType::Tickets, amount); }
}  // namespace

void PartyStarter::Awake() {
  _playButton->OnClick.Add({this, &PartyStarter::OnPlayPressed});
  _playButton10x->OnClick.Add({this, [this] {
                                 // This offer was prepared by UpdateState together with the price
                                 // label, whereas the one-ticket offer is built on the tap.
                                 if (MayEnter(_eventData.get(), Name())) economy::Buy(_boost);
                               }});
}

void PartyStarter::Init(std::shared_ptr<PartyEventData> event, Action<bool> play) {
  _eventData = std::move(event);
  _playCallback = std::move(play);
  // The video button gets PlayAsReward and not the play action itself, so that the fee and the
  // tracking come before the round.
  _adController->Init(_eventData, {this, &PartyStarter::PlayAsReward});
  ui::RefreshWithView(*this, {this, &PartyStarter::UpdateState});
}

bool PartyStarter::WillShowTicketScoreBoostButton() { return ArenaConfigCommon::Read().TicketScoreBoosterEnabled; }

// Builds the offer for both ticket entries. The entry type is captured as a bare pointer until
// delivery, so callers must pass a string that lives on, such as a literal.
economy::Offer PartyStarter::OfferRound(int tickets, const char* reason, const char* entryType, bool ticketScoreBoost) {
  const auto play = [this, entryType, ticketScoreBoost] {
    TrackEntry(entryType);
    PlayEvent(ticketScoreBoost);
  };
  return {.Reason = reason,
          .Price = tickets,
          .Deliver = {this, play},
          .OnChanged = {this, &PartyStarter::UpdateState},
          .RefundReason = ChangeTicketBalanceData::ReasonArenaJoinFailed,
          .Currency = CurrencyType::Tickets};
}

void PartyStarter::UpdateState() {
  const bool hasBoost = WillShowTicketScoreBoostButton();
  const bool hasVideo = PartyRewardedVideoButton::IsVideoReady();
  _playButton10x->Object().SetActive(hasBoost);
  _adController->Object().SetActive(hasVideo);
  // The tighter or wider three-button spacing applies only when boost and video are both on; with
  // one of them or neither, the two-button value is used.
  _buttonsLayout->Spacing = hasBoost && hasVideo ? _threeButtonLayoutSpacing : _twoButtonLayoutSpacing;
  _adController->UpdateState();
  _entryLock->IsInteractable = true;

  const auto price = [] { return ArenaConfigCommon::Read().TicketScoreBoosterTicketPrice; };
  _boost = OfferRound(price(), ChangeTicketBalanceData::ReasonArena10x, "paidTicket10", true);
  // The config is read again and compared with the price on the label: an offer shown at 10
  // tickets no longer stands once the config says 12.
  _boost.IsStillOffered = [price, shown = _boost.Price] { return price() == shown; };
  _boostPrice->Content = std::to_string(_boost.Price);
}

void PartyStarter::OnPlayPressed() {
  if (!MayEnter(_eventData.get(), Name())) return;
  // The balance only picks the tracking label here; Buy is called with or without a ticket.
  Tracking::TrackGuiInteractionAutoView(Name(), HasTickets(1) ? "Success" : "No Tickets");
  economy::Buy(OfferRound(1, ChangeTicketBalanceData::ReasonArena1x, "paidTicket", false));
}

void PartyStarter::PlayAsReward() {
  // The fee of one ticket is noted before the check, so that a refusal below has something to
  // refund.
  economy::EntryFee::Owe(
      ChangeTicketBalanceData(ChangeTicketBalanceData::ReasonArenaJoinFailed, 1, economy::CurrentViewTag()));
  if (!MayEnter(_eventData.get(), Name())) {  // the party has ended during the video
    economy::EntryFee::Refund();
    return;
  }
  TrackingParameters::InitGameRound();
  TrackEntry("rewardedVideo");
  TrackingApi::Trackeconomy_engagement({}, TrackingApiHelper::RvPlay, "1",
                                       TrackingApiHelper::ToBiCase(ChangeTicketBalanceData::ReasonArena1x), "1", "rv",
                                       Random::Guid());
  PlayEvent(false);
}

void PartyStarter::TrackEntry(const char* entryType) {
  _gameMode = PartyModeEventViewController::EnterGameMode(_eventData);
  Tracking::TrackPartyEntered(_eventData->GetEventId(), _eventData->GetCategoryId(), _eventData->GetRoomId(), entryType,
                              _eventData->GetDuration());
  TrackingParameters::StartGameRound(_eventData->GetCategoryId(), _eventData->GetRoomId());
}

void PartyStarter::PlayEvent(bool ticketScoreBoost) {
  _entryLock->IsInteractable = false;
  // The local keeps the mode alive through a direct play call, and the copy captured by start
  // keeps it through the delay, even if this component is gone by then.
  const GameMode gameMode = std::exchange(_gameMode, nullptr);
  PartyCompletedContext::SetProgressionCountForNewPlayerCheck();
  ui::UISystem* const system = ui::UISystem::Instance();
  ui::UIPopupDisplayer& popups = *system->GetPopupDisplayer();
  if (!popups.HasActiveViews()) return _playCallback(ticketScoreBoost);

  // The round is paid for, so its start outlives these buttons, and nothing may come in between.
  const auto start = [play = _playCallback, ticketScoreBoost, &popups, gameMode] {
    while (auto* popup = popups.GetCurrentView()) popups.CloseCovered(*popup);
    popups.DisableBlurInstantly();
    play(ticketScoreBoost);
  };
  // Scheduled before NavigateBack, so that MayEnter already refuses when the closing popup
  // uncovers other buttons. The call is tied to the UI system, because this component may vanish
  // with its popup.
  StartPaidRoundAfter(0.65, {system, start});
  // Closes the current popup; any that remain 0.65 seconds later are closed by start, just before
  // the round.
  popups.NavigateBack();
}

const Register<PartyStarter> registered;

}  // namespace vexmo::party
