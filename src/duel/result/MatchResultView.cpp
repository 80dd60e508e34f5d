/*
 * Shows the scores and winner of a duel at once, then waits for the rating change, which may reach
 * the room later. SetModel fills the screen and resets the waiting state; Reveal, run once the
 * view is shown and in front, marks the result as seen and starts the timers. A newly received
 * room replaces the one in the model and brings scores, rematch buttons and rating up to date.
 * These steps share _viewModel, _lead and _shownScores.
 */
#include "duel/result/MatchResultView.h"

#include <fmt/ranges.h>

#include "duel/lists/RoomService.h"
#include "duel/result/RevealResultHelper.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/view/ClassicGameViewController.h"
#include "engine/core/Strings.h"
#include "engine/motion/Tween.h"
#include "multiplayer/game/Messages.h"
#include "services/audio/GameSounds.h"
#include "services/bus/Broadcaster.h"
#include "services/texts/Localisation.h"
#include "tracking/CrashReportModule.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::duel {

using services::Localisation;
using social::AvatarAnimationType;
using tracking::CrashReportModule;
namespace {

// In seconds; after that the rating's place is hidden until a change does arrive.
constexpr double LongestWaitForRating = 15;

// Logs the player's score turn by turn beside the two totals: turns of 3 and 4 points give
// "Payloads = 2 (model=3,4)". It must run before the caller overwrites player.score, or both
// totals would be the same.
void ReportScoreMismatch(const multiplayer::IRoom& room, const account::VexmoUser& player, int countedScore) {
  std::vector<int> scores;
  for (const PlayerTurnModel& turn : Duel::GetAllPlayedTurns(room))
    if (turn.User.userId == player.userId) scores.push_back(turn.GetScore());
  CrashReportModule::Log(fmt::format("Payloads = {} (model={})", scores.size(), fmt::join(scores, ",")));
  CrashReportModule::Log(fmt::format("PlayerScore = {} (model={})", player.score, countedScore));
  CrashReportModule::LogError("Score Mismatch!");
}

}  // namespace

void MatchResultView::Awake() {
  _matchDetailsButton->OnClick.Add({this, [this] {
                                      if (IsOnStage()) Game().ShowStatsView(false);
                                    }});
  for (const auto& button : {_rematchButton, _acceptButton})
    button->OnClick.Add({this, [this] { Game().TryRematch(); }});
  _closeButton->OnClick.Add({this, [this] { Game().BackToMainView(); }});
  OnShown.Add({this, [this] { WhenInFront({this, &MatchResultView::Reveal}); }});
  services::Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do(
      {this, [this](const multiplayer::RefreshRoomsCompleted&) { OnRoomsReceived(); }});
}

void MatchResultView::SetModel(const ui::ViewModelRef& viewModel) {
  _viewModel = ui::ModelAs<MatchResultViewModel>(viewModel);
  _forceRefreshed = false;
  _ratingText->SetAlpha(0);
  _loader->SetActive(true);
  _ratingPlace->SetActive(true);
  // A timer left from an earlier result would otherwise hide the place just switched on.
  _patience.Cancel();
  if (!_viewModel || !_viewModel->room) return CrashReportModule::Log("MatchResultView: Couldn't find room");
  SetDataForRoom(*_viewModel->room);
  UpdateRematch();
}

void MatchResultView::SetDataForRoom(const multiplayer::IRoom& room) {
  auto player = Duel::GetLocalPlayer(room).value_or(account::VexmoUser());
  auto opponent = Duel::GetOpponent(room).value_or(account::VexmoUser());
  _lead = player.score - opponent.score;
  // When the duel's screen has counted differently, its scores are shown instead of the room's. If
  // it gave none for the opponent, the room's stays.
  if (_viewModel->playerScore && *_viewModel->playerScore != player.score) {
    ReportScoreMismatch(room, player, *_viewModel->playerScore);
    player.score = *_viewModel->playerScore;
    opponent.score = _viewModel->opponentScore.value_or(opponent.score);
  }
  _shownScores = {player.score, opponent.score};
  _localPlayer->SetPlayer(player, _lead > 0);
  _opponent->SetPlayer(opponent, _lead < 0);
  _background->SetPanel(_lead > 0 ? _winGround : _lead < 0 ? _loseGround : _tieGround);
}

void MatchResultView::Reveal() {
  if (!_viewModel || !_viewModel->room) return Game().BackToMainView();
  // Marked before the animation, so that a result the player leaves halfway counts as shown.
  RevealResultHelper::SetResultIsRevealed(_viewModel->room->Id);
  const bool isWon = _lead > 0;
  if (isWon) tracking::TrackingApi::Trackmagic("game_won", "");
  ShowTitle();
  Animator().PlayAnimationWithDelay(isWon ? _winAnimation : _loseAnimation, 0);
  ShowRating(isWon ? 1.5 : 0.5);
  _patience = CallAfter(LongestWaitForRating, [this] { _ratingPlace->SetActive(false); });
  CheckNeedForceRefresh(2);
}

void MatchResultView::ShowTitle() {
  _winTextHeader->Content = Localisation::Text(_lead > 0 ? "you_won" : _lead < 0 ? "GAME_YOU_LOST" : "GAMES_TIE");
}

void MatchResultView::WinAnimationEvent() {
  for (const auto& particles : _particles) particles->Play();
  _localPlayer->Avatar().PlayAnimation(AvatarAnimationType::Win);
  services::GameSounds::PlayMusicMatchWon();
}

void MatchResultView::LooseAnimationEvent() { _localPlayer->Avatar().PlayAnimation(AvatarAnimationType::Lose); }

void MatchResultView::ShowRating(double delay) {
  // Rooms may arrive while a delay is running; cancelling it leaves one pending fade, for the
  // latest call.
  _showRatingDelay.Cancel();
  _showRatingDelay = CallAfter(delay, [this] {
    // Without the ranking payload nothing changes: the loader stays and the patience timer keeps
    // running.
    if (!_viewModel->room || !Duel::ContainsRankingUpdatesPayload(*_viewModel->room)) return;
    const int change = Duel::GetRatingDiff(*_viewModel->room).value_or(0);
    // The plus is added by hand, the minus comes with the number: 12 gives +12, -5 gives -5 and 0
    // stays 0.
    _ratingText->Content =
        FillIn(Localisation::Text("label_and_value"),
               {Localisation::Text("duel_rating_points"), fmt::format("{}{}", change > 0 ? "+" : "", change)});
    _patience.Cancel();
    // The timer may have hidden the place already, so a late change switches it back on.
    _ratingPlace->SetActive(true);
    Tween::Alpha(*_ratingText, 1, 0.55).Ease(Ease::InOutQuad);
    _loader->SetActive(false);
  });
}

void MatchResultView::CheckNeedForceRefresh(double delay) {
  CallAfter(delay, [this] {
    const multiplayer::RoomPtr room = _viewModel->room;
    // The flag has to come last: exchange runs only if the payload is missing, so a check that
    // finds it does not use up the one refresh a model gets.
    if (!room || Duel::ContainsRankingUpdatesPayload(*room) || std::exchange(_forceRefreshed, true)) return;
    CrashReportModule::Log("MatchResultView: Force Refresh");
    multiplayer::RefreshService::Instance().Refresh(true);
  });
}

void MatchResultView::OnRoomsReceived() {
  CrashReportModule::Log("MatchResultView: Rooms Received");
  if (!_viewModel || !_viewModel->room) return;
  const multiplayer::RoomPtr before = _viewModel->room;
  const multiplayer::RoomPtr room = RoomService::Instance().TryGetRoom(before->Id);
  CrashReportModule::Log(fmt::format("- prev score = {}, new score = {}", Duel::GetLocalPlayerScore(*before),
                                     room ? std::to_string(Duel::GetLocalPlayerScore(*room)) : "null"));
  if (room) _viewModel->room = room;
  if (room && Duel::ContainsRankingUpdatesPayload(*room)) ShowWhatCounted(*room);
  UpdateRematch();
  CheckNeedForceRefresh(1);
  ShowRating(0.5);
}

// Another device may have played the last round first, so that the answers given here are none of the duel's.
void MatchResultView::ShowWhatCounted(const multiplayer::IRoom& room) {
  // Compares with what is on screen, not with the room before. With 9 to 10 shown and 12 to 10 in
  // the room, the scores are filled in again; equal pairs leave title and background alone.
  if (_shownScores == std::pair(Duel::GetLocalPlayerScore(room), Duel::GetOpponentScore(room))) return;
  // Without this, SetDataForRoom would put the local count back over the room's score and report
  // the mismatch again.
  _viewModel->playerScore.reset();
  SetDataForRoom(room);
  ShowTitle();
}

// The opponent may have been the first to ask for one.
void MatchResultView::UpdateRematch() {
  const bool isOffered = Game().GetRematchOffer() != nullptr;
  _rematchButton->Object().SetActive(!isOffered && Game().CanRematch());
  _acceptButton->Object().SetActive(isOffered);
}

const Register<MatchResultView> registered;

}  // namespace vexmo::duel
