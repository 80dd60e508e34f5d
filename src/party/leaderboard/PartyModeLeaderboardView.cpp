/*
 * Shows a party's standings when the view comes to the front and, after a round, plays the
 * player's climb and then the result. Start and OnWillShow both lead to TryShowLeaderboard, which
 * draws once per showing, and not before there is both a model and a finished Start. From there
 * control goes to the plain list, or through ShowLeaderboardWithAnimation and OnClimbed towards
 * ShowResult. _animating is set for the climb and the seconds after it, and holds back both
 * leaving and refreshes from the rooms.
 */
#include "party/leaderboard/PartyModeLeaderboardView.h"

#include "economy/store/ShopHelper.h"
#include "engine/input/Input.h"
#include "multiplayer/game/Messages.h"
#include "party/entry/EntryChecks.h"
#include "party/entry/PartyModeEventViewController.h"
#include "party/leaderboard/HideableBottomUI.h"
#include "party/leaderboard/LeaderboardAnimator.h"
#include "party/leaderboard/PartyCompletedPopupVC.h"
#include "party/leaderboard/PartyLeaderBoard.h"
#include "party/leaderboard/PartyLeaderboardHeaderCell.h"
#include "party/leaderboard/Standings.h"
#include "party/model/PartyCompletedContext.h"
#include "party/model/PartyEventBackend.h"
#include "party/model/PartyEventData.h"
#include "party/round/PartyEventLogoComponent.h"
#include "party/round/PartyGameViewController.h"
#include "shell/rating/RateusPopupHelper.h"
#include "tracking/Tracking.h"
#include "ui/displayers/UIViewDisplayer.h"

namespace vexmo::party {

using services::CurrencyType;
using shell::RateusPopupHelper;

int PartyModeLeaderboardView::GetPositionForScore(int score, const PartyParticipants& participants) {
  // With others at 90, 70 and 50, a score of 70 gives place 1: an equal score doesn't push the
  // player down, and the player's own entry is not counted.
  return Standings::PlaceOf(participants, score);
}

void PartyModeLeaderboardView::Awake() {
  OnOpened.Add({this, [this] { _jumpsToPlayer = true; }});
  // Uncovered, it shows fresh standings in the place that the player has scrolled to.
  OnWillShow.Add({this, [this] { TryShowLeaderboard(std::exchange(_jumpsToPlayer, false)); }});
  OnWillHide.Add({this, [this] { _hasShownLeaderboard = false; }});
  OnClosed.Add({this, [this] { _gameMode = nullptr; }});
}

void PartyModeLeaderboardView::Start() {
  UIViewController::Start();
  services::Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do(
      {this, &PartyModeLeaderboardView::OnRoomsRefreshed});
  _currencyCounter->Init(CurrencyType::Tickets, this, true,
                         [](CurrencyType type) { economy::ShopHelper::OpenShopPopup(type, true); });
  _started = true;
  // An OnWillShow that came before Start was turned away with its jump already spent, so the jump
  // is asked for again here.
  TryShowLeaderboard(true);
}

void PartyModeLeaderboardView::SetModel(const ui::ViewModelRef& viewModel) {
  _data = ui::ModelAs<PartyEventData>(viewModel);
  if (!_data) return;
  _gameMode = PartyModeEventViewController::EnterGameMode(_data);
  _eventLogo->Show(*_data);
  _partyStarter->Init(_data, std::bind_front(PartyGameViewController::Open, _data));
}

std::string PartyModeLeaderboardView::GetTrackingValue() const {
  return _data ? fmt::format("{} ({})", _data->GetEventId(), _data->GetRoomId()) : "";
}

void PartyModeLeaderboardView::Navigateback(bool triggeredByAndroidBack) {
  if (_animating || IsPaidRoundStarting()) return;
  UIViewController::Navigateback(triggeredByAndroidBack);
}

void PartyModeLeaderboardView::TryShowLeaderboard(bool jumpToLocalUser) {
  // The exchange stands last, so a call turned away for want of data or Start doesn't count as a
  // showing and the next one can still draw.
  if (!_data || !_started || std::exchange(_hasShownLeaderboard, true)) return;
  PartyEventBackend().UpdateRoom(*_data);  // the list of parties follows the rooms only every half minute
  _eventTimerText->Init(*_data);
  _eventTimerText->StartCountdown({this, [this] { _playAgainButtons->SetStatus(true, true); }});
  _leaderboardHeader->Object().SetActive(_data->UserHasPlayed());
  _leaderboardHeader->SetPosition(_data->GetCurrentPositionInEvent() + 1);

  if (_data->GetShowAnimatedLeaderboard()) {
    // Cleared before the climb, so that the next showing takes the plain path instead of playing
    // the same round again.
    _data->SetShowAnimatedLeaderboard(false);
    StartRoutine(ShowLeaderboardWithAnimation());
    tracking::Tracking::TrackLeaderboardPosition(_data->GetCurrentPositionInEvent());
  } else {
    ShowLeaderboard(jumpToLocalUser);
    ShowPlayBarAfter(0.4);
  }
}

std::shared_ptr<PartyEventLeaderboardData> PartyModeLeaderboardView::ShowRows(const PartyParticipants& participants,
                                                                              int forcedPosition, bool allowsTaps) {
  const auto model = std::make_shared<PartyLeaderboardViewModel>();
  model->LeaderboardData = std::make_shared<PartyEventLeaderboardData>(
      false, LeaderboardParticipants(participants.begin(), participants.end()), _data->GetRewards(), forcedPosition,
      nullptr, true);
  model->AllowInteraction = allowsTaps;
  _leaderboard->SetModel(model);
  return model->LeaderboardData;
}

void PartyModeLeaderboardView::ShowLeaderboard(bool jumpToLocalUser) {
  const auto rows = ShowRows(_data->GetAllParticipantsSorted(), -1, true);
  _emptyState->SetActive(rows->Items().empty());
  if (jumpToLocalUser && _data->UserHasPlayed()) _leaderboard->JumpToRow(rows->GetMergedIndexForLocalUser(), 0.45f);
}

Routine PartyModeLeaderboardView::ShowLeaderboardWithAnimation() {
  const PartyGameData& round = *_data->GetCurrentGameData();
  RateusPopupHelper::RegisterPartyRoundCompleted(round.GetFinalPositionForLocalPlayer());
  _animating = true;

  const PartyParticipants participants = _data->GetAllParticipantsSorted();
  LeaderboardAnimationModel climb = round.LeaderboardAnimationModel;
  // Both places are measured against the scores that the others have now, so the climb shows the
  // effect of the player's own points. With others at 90, 70 and 50 and a rise from 40 to 75,
  // before is 3 and after is 1.
  const int before = climb.PositionBeforeGame = GetPositionForScore(climb.ScoreBeforeGame, participants);
  const int after = climb.PositionAfterGame = Standings::OwnPlace(participants);
  Log::Information("+ + PositionBeforeGame = {}", before);
  Log::Information("+ + PositionAfterGame = {}", after);
  Log::Information("+ + Num participants = {}", participants.size());

  const auto rows = ShowRows(participants, before, false);
  // The list has other rows between the players, so a place must be turned into a row's index for
  // the animator.
  climb.MergedPositionBeforeGame = rows->GetMergedIndexForEntryIndex(before);
  climb.MergedPositionAfterGame = rows->GetMergedIndexForEntryIndex(after);
  _leaderboardHeader->SetPosition(before + 1);
  _leaderboardHeader->Dim();
  _playAgainButtons->SetStatus(true, false);
  co_await NextFrame();
  // Holds copies, because the routine ends once the climb has been started and its locals are gone
  // when this is called.
  const auto climbed = [=, this] { OnClimbed(participants, before, after); };
  _leaderboard->GetComponent<LeaderboardAnimator>()->AnimateCell(climb, {this, climbed});
}

void PartyModeLeaderboardView::OnClimbed(const PartyParticipants& participants, int before, int after) {
  ShowRows(participants, after, true);
  _leaderboardHeader->Land(after + 1);
  CallAfter(5, [this] { _animating = false; });
  // The rating popup takes the place of the result popup, so the play bar is brought back from
  // here; otherwise ShowResult sees to it.
  if (RateusPopupHelper::TryShowRateUsPopup(shell::RateusGameMode::Party)) return ShowPlayBarAfter(0.3);

  PartyCompletedContext::SetValues(after, before, *_data);
  CallAfter(0.3, [this] { WhenInFront({this, &PartyModeLeaderboardView::ShowResult}); });
}

void PartyModeLeaderboardView::ShowResult() {
  const Action<> enableNavigation(this, [this] { ShowPlayBarAfter(0.4); });
  ui::UISystem::Instance()->ShowPopup<PartyCompletedPopupVC>(
      std::make_shared<PartyCompletedPopupData>(_data, enableNavigation));
}

void PartyModeLeaderboardView::ShowPlayBarAfter(double seconds) {
  // The state is read after the delay, as the party can end in the meantime. SetStatus is called
  // just when the bar differs from what is wanted: hidden while the party runs gives false,
  // visible after its end gives true.
  CallAfter(seconds, [this] {
    const bool isRunning = _data->GetEventState() == ui::EventState::Active;
    if (isRunning != _playAgainButtons->Object().IsActive()) _playAgainButtons->SetStatus(!isRunning, true);
  });
}

// The others play on.
void PartyModeLeaderboardView::OnRoomsRefreshed(const multiplayer::RefreshRoomsCompleted& message) {
  if (!_data || !IsOpen() || _animating) return;
  // While input is held the refresh is put off and tried again, with the checks above made afresh,
  // so the list isn't rebuilt in the middle of a drag.
  if (Input::IsHeld()) return void(CallAfter(0, [=, this] { OnRoomsRefreshed(message); }));
  // Lifts the once-per-showing guard, or the call below would return at once.
  _hasShownLeaderboard = false;
  TryShowLeaderboard(false);
}

const Register<PartyModeLeaderboardView> registered;

}  // namespace vexmo::party
