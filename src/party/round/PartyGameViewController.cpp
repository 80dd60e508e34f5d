/*
 * Runs one party round as a chain of states: each phase's component is shown with a callback, and
 * that callback sets the next state. Open puts the view on screen with the event as its model,
 * SetModel enters the game mode, and the first showing starts the intro. Between phases the
 * controller checks whether the event has ended and, if so, goes home instead of on. Closing the
 * view settles the entry fee, the booking and the tracking, whichever state was reached.
 */
#include "party/round/PartyGameViewController.h"

#include "ads/crosspromo/CrosspromoHelper.h"
#include "economy/rewards/EntryFee.h"
#include "multiplayer/game/RefreshService.h"
#include "multiplayer/rules/EventRules.h"
#include "party/entry/PartyModeEventViewController.h"
#include "party/home/PartyHomeViewController.h"
#include "party/leaderboard/PartyModeLeaderboardView.h"
#include "party/model/PartyEventData.h"
#include "party/model/VexmoPartyMethods.h"
#include "party/result/PartyResultViewComponent.h"
#include "party/round/PartyIntroViewComponent.h"
#include "party/round/PartyModeParticipantsView.h"
#include "party/round/PartyQuestionViewComponent.h"
#include "services/device/ApplicationPauseListener.h"
#include "tracking/Tracking.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/displayers/UIViewDisplayer.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::party {

using namespace tracking;
using ui::UISystem;
namespace {
// Indexed by the value of GameState, so a new state needs its name at the same place; at() throws
// for one without.
constexpr std::array StateNames{"None", "Intro", "Question", "Result", "Leaderboard"};
}  // namespace

void PartyGameViewController::Open(const std::shared_ptr<PartyEventData>& event, bool ticketScoreBoost) {
  if (event->UserHasPlayed()) {
    multiplayer::RefreshService::Instance().Refresh(true);  // the round adds to what another device has scored
  } else {
    TrackingApi::Trackhappening_started();
    VXStatsService::Instance().TrackGameStarted(TrackingParameters::GetGameType());
  }
  // Set before the view opens, so the round starts with the boost already on its event.
  event->SetTicketScoreBoost(ticketScoreBoost);
  UISystem::Instance()->ShowFullScreen<PartyGameViewController>(event);
}

// A view that is uncovered is shown again, but its round was paid for only once.
void PartyGameViewController::Awake() {
  // Without an event, after SetModel was given another kind of model, the state stays None and no
  // intro starts.
  OnShown.Add({this, [this] {
                 if (_eventData && _gameState == GameState::None) SetState(GameState::Intro);
               }});
  OnClosed.Add({this, &PartyGameViewController::Closed});
  services::ApplicationPauseListener::OnResumeEvent().Add({this, &PartyGameViewController::OnResume});
}

// A link may lead away in the middle of the round.
void PartyGameViewController::Closed() {
  economy::EntryFee::Refund();
  VexmoPartyMethods::Instance().BookRound();
  TrackingParameters::EndGameRound();
  // Gives up the mode that SetModel entered.
  _gameMode = nullptr;
}

// Paired with OnDisable: refreshing is switched off while this view is enabled and on again when
// it is disabled or covered by a disabling view.
void PartyGameViewController::OnEnable() { multiplayer::RefreshService::Instance().EnableRefresh(false); }
void PartyGameViewController::OnDisable() { multiplayer::RefreshService::Instance().EnableRefresh(true); }

void PartyGameViewController::SetModel(const ui::ViewModelRef& viewModel) {
  _eventData = ui::ModelAs<PartyEventData>(viewModel);
  if (!_eventData) return Log::Error("{}: EventData is missing.", Name());
  _gameMode = PartyModeEventViewController::EnterGameMode(_eventData);
}

std::string PartyGameViewController::GetTrackingValue() const {
  return _eventData ? fmt::format("{} ({})", _eventData->GetEventId(), _eventData->GetRoomId()) : "";
}

void PartyGameViewController::SetState(GameState state) {
  Log::Information("PartyGame::SetState: {}", StateNames.at(size_t(state)));
  _gameState = state;
  switch (state) {
    case GameState::None:
      break;
    case GameState::Intro:
      _partyIntroViewComponent->Show(_eventData, *_partyParticipantsView,
                                     ArenaConfigCommon::Read().PartyStartTimeoutInSeconds,
                                     {this, &PartyGameViewController::OnIntroFinished});
      // Reported here because each view enters the intro only once.
      Tracking::TrackFunnel(FirstTimeFunnel, 5, 4);
      break;
    case GameState::Question:
      _partyQuestionViewComponent->Show(_eventData, *_partyParticipantsView,
                                        {this, [this] { SetState(GameState::Result); }});
      break;
    case GameState::Result:
      // Counted on reaching the result, so a round left during its questions doesn't add to it.
      ads::CrosspromoHelper::IncreaseSessionCount();
      _partyResultViewComponent->Show(*_eventData, {this, &PartyGameViewController::OnResultFinished});
      break;
    case GameState::Leaderboard:
      // Going home comes first, so that the popup opens over the home view and not over the
      // finished round.
      UISystem::Instance()->GoToTag(PartyHomeViewController::Tag);
      // Has to precede the popup, which is given this same event.
      _eventData->SetShowAnimatedLeaderboard(true);
      UISystem::Instance()->ShowPopup<PartyModeLeaderboardView>(_eventData, false);
      break;
  }
}

// The check for the end comes before the result is looked at: a join that failed because the event
// ran out gives the notice and not the warning popup.
void PartyGameViewController::OnIntroFinished(bool isSuccess) {
  if (LeaveIfEventIsOver()) return;  // which pays the entry back
  if (isSuccess) return SetState(GameState::Question);
  Navigateback();
  UISystem::Instance()->ShowPopup(
      std::make_shared<ui::GenericPopupData>()
          ->SetInformation(Terms::something_went_wrong_title(), Terms::something_went_wrong_text())
          ->SetPicture("Popups/warning"));
}

void PartyGameViewController::OnResultFinished() {
  if (!LeaveIfEventIsOver()) SetState(GameState::Leaderboard);
}

// Whoever plays on past the end still finishes the round, unless it was in the pocket until the server takes no more.
void PartyGameViewController::OnResume() {
  // Allows for clocks that disagree. If they may differ by 2000 ms, an event that ended 1 second
  // ago gives -1 + 2 = 1 and play goes on; one that ended 3 seconds ago gives -1 and the round is
  // left.
  const TimeSpan grace = TimeSpan::FromMilliseconds(multiplayer::ClocksDifferBy);
  // The state is tested first, as _eventData is certain to be there only once the round has
  // started. The intro and the result make their own check when they finish.
  if (_gameState == GameState::Question && _eventData->GetRemaining() + grace < TimeSpan()) LeaveIfEventIsOver();
}

// True means that the view has already gone home with a notice, so the caller must not set another
// state.
bool PartyGameViewController::LeaveIfEventIsOver() {
  if (_eventData->GetEventState() != ui::EventState::Ended) return false;
  UISystem::Instance()->GoToTag(PartyHomeViewController::Tag);
  ui::ShowNotice(services::Localisation::Text("event_ended"));
  return true;
}

const Register<PartyGameViewController> registered;

}  // namespace vexmo::party
