// The ways off the duel's screen: the player's own, and those that a fault forces.

#include <fmt/ranges.h>

#include "duel/header/ClassicHeaderComponent.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/view/ClassicGameViewController.h"
#include "duel/view/OnGameViewChanged.h"
#include "engine/core/Log.h"
#include "multiplayer/game/Messages.h"
#include "multiplayer/game/RefreshService.h"
#include "services/bus/Broadcaster.h"
#include "services/texts/Localisation.h"
#include "tracking/CrashReportModule.h"
#include "ui/popups/SomethingWentWrongPopup.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

using services::Broadcaster;
using services::Localisation;
using tracking::CrashReportModule;
using Status = ClassicGameStatusEnum;

namespace {

// How long the player waits on the server before a way back opens in views that otherwise offer
// none.
constexpr double PatienceSeconds = 2;

void GoHome() { ui::UISystem::Instance()->GoHome(); }

// Once the duel has left the screen, or the popup would keep a picture of it as its ground.
void ShowError(const std::string& title, const std::string& text) {
  const auto popup = std::make_shared<ui::GenericPopupData>()->SetForced(title, text);
  ui::UISystem::Instance()->HomePage()->WhenInFront([popup] { ui::UISystem::Instance()->ShowPopup(popup); });
}

void ShowMatchmakingError(const std::string& message) {
  if (message.find("too_many_unmatched") != std::string::npos)
    return ShowError(Localisation::Text("classic_error_too_many_unmatched_title"),
                     Localisation::Text("classic_error_too_many_unmatched_text"));
  ShowError(Localisation::Text("something_went_wrong_title"), Localisation::Text("something_went_wrong_text"));
}

// The first match decides: a message with both markers gives L. Upper and lower case matter.
const char* CodeOfError(const std::string& message) {
  if (message.empty()) return "null";
  if (message.find("localized_exception") != std::string::npos) return "L";
  return message.find("internal error") != std::string::npos ? "I" : "E";
}

}  // namespace

// ---- what goes wrong

void ClassicGameViewController::GiveUpTurn(const std::string& fault) {
  // Logged before CleanUp(), which forgets the turn that ToString() describes. Callers must have a
  // manager.
  CrashReportModule::LogError(fault + ": " + _roundManager->ToString());
  _roundManager->CleanUp();
  GoHomeWithMessage();
}

void ClassicGameViewController::ReportMissingRoom(const ClassicRoundState& state) {
  if (const auto* duel = DuelModel()) {
    std::vector<std::string> rooms;
    for (const auto& room : ClassicRefreshResultExtensions::GetAllClassicRooms(
             multiplayer::RefreshService::Instance().GetCurrentRefreshResult()))
      rooms.push_back(fmt::format("{} - {}", room->Id, NameOf(Duel::GetGameStatus(*room))));
    CrashReportModule::Log("Room ID: " + duel->RoomId);
    CrashReportModule::Log(fmt::format("Room IDs: {}", fmt::join(rooms, ", ")));
  } else {
    CrashReportModule::Log("Model is " + _model->ToString());
  }
  CrashReportModule::LogError("Trying to show question view with no room, falling back to oops");

  const auto popup = std::make_shared<ui::SomethingWentWrongPopupData>();
  popup->OnClose = GoHome;
  popup->OnTryAgain = {this, [this, state] {
                         ui::UISystem::Instance()->GetCurrentView()->Navigateback();
                         // The manager may have been dropped while the popup was open. If it is
                         // still there, the same state is handled once more.
                         if (_roundManager) OnStateChanged(state);
                       }};
  ui::UISystem::Instance()->ShowSomethingWentWrongPopup(popup, true);
  // From two seconds on, the back button leads home from here, whichever view is showing.
  SetWaitingForServer(true);
}

void ClassicGameViewController::OnEngineCommandError(const multiplayer::EngineCommandError& error) {
  if (!_roundManager) return;
  const auto* duel = DuelModel();
  if (!duel || duel->RoomId != error.RoomId)
    return CrashReportModule::LogError(fmt::format("EngineCommandError - Ignoring {} ({})", error.RoomId,
                                                   duel ? "this is " + duel->RoomId : "not a classic model"));
  // The error's text carries only the code, as in "EngineCommandError(I) - Cleaning Up"; the room
  // goes into the log line before it.
  const std::string report = fmt::format("EngineCommandError({}) - Cleaning Up", CodeOfError(error.Message));
  CrashReportModule::Log(report + " " + error.RoomId);
  CrashReportModule::LogError(report);
  _roundManager->CleanUp();
  GoHomeWithMessage();
}

// The overview and the result can tell how a duel has ended, but no turn can be played in it.
void ClassicGameViewController::OnRoomsChanged(const multiplayer::RefreshRoomsCompleted&) {
  if (!_roundManager || !DuelModel() || IsShowing(*_matchResultView)) return;
  const RoundViewState view = _roundManager->RoundState().ViewState;
  const bool isInTurn = view == RoundViewState::CategoryView || view == RoundViewState::QuestionView;
  const auto room = TryGetCurrentRoom();
  // A missing room sends the player home from all views that get this far. A room that can't be
  // played does so just during a turn, and not when its status is Finished.
  if (!room || (isInTurn && !Duel::CanBePlayed(*room) && Duel::GetGameStatus(*room) != Status::Finished)) {
    _roundManager->CleanUp();
    GoHomeWithMessage();
  } else if (view == RoundViewState::CategoryView && Duel::IsRoundStarted(*room, _roundManager->RoundIndex())) {
    ShowStatsView(true);  // the turn has been played on another device, and perhaps been answered since
  }
}

// ---- leaving

void ClassicGameViewController::SetWaitingForServer(bool isWaiting) {
  // The old timer goes first, or it would mark a newer wait as stuck too early: waits begun at 0
  // and 1.5 seconds make the view stuck at 3.5, not at 2.
  _patience.Cancel();
  _isStuck = false;
  if (isWaiting) _patience = CallAfter(PatienceSeconds, [this] { _isStuck = true; });
}

bool ClassicGameViewController::OffersWayBack() const { return _isStuck || IsShowing(*_statsView); }

void ClassicGameViewController::Navigateback(bool triggeredByAndroidBack) {
  if (!_model) {
    Log::Error("No view controller. Displayer = set. AndroidBack = {}", triggeredByAndroidBack);
    return UIViewController::Navigateback(triggeredByAndroidBack);
  }
  if (OffersWayBack()) BackToMainView();
}

void ClassicGameViewController::Leave(Action<> atHome) {
  if (!OffersWayBack() && !IsShowing(*_matchingView) && !IsShowing(*_matchResultView)) return;
  // Comes after the check above, which reads the _isStuck that this clears.
  SetWaitingForServer(false);
  DropRoundManager();  // whatever the rooms tell from now on, the player is on the way home
  GameViewHeader().AnimateOut();
  // Handed to the displayer along with the empty view. If the screen has been left another way by
  // the time it runs, _isOpen is false and a second trip home is skipped, but atHome still runs.
  const auto goHome = [this, atHome](UIViewController*) {
    if (_isOpen) GoHome();
    atHome();
  };
  _displayer->ShowView(_emptyView, nullptr, this, nullptr, {this, goHome});
}

void ClassicGameViewController::LeaveFailedSearch(const std::string& error) {
  // The text is copied into the callback, as the reference may be gone by the time it runs.
  Leave([error] { ShowMatchmakingError(error); });
}

void ClassicGameViewController::GoHomeWithMessage() {
  // A second call, after the screen has been left, shows no second message.
  if (!_isOpen) return;
  // The server forgets a duel some days after its end: that is no fault.
  const Status last = _roundManager ? _roundManager->GetGameStatus() : Status::NotSet;
  // Worked out before GoHome(), since leaving drops the manager that knows the last status. A
  // finished duel whose room is gone is left silently; if its room is still there, the message
  // comes.
  const bool isForgotten =
      !TryGetCurrentRoom() && (last == Status::Finished || last == Status::GiveUp || last == Status::TimedOut);
  GoHome();
  if (isForgotten) return;
  ShowError(Localisation::Text("something_went_wrong_title"), Localisation::Text("duel_cannot_go_on"));
}

// Every way home passes here, whoever leads it.
void ClassicGameViewController::OnLeavingScreen() {
  HideBanner();
  // Another view on top leaves this one in the displayer's stack: the duel stays open then, and
  // just the banner goes.
  const bool isOnlyCovered = ParentDisplayer() && ParentDisplayer()->Stack().Holds(*this);
  // The exchange closes the screen on the first pass, so the teardown and the published event
  // happen once per opening. The covered case is tested first, or it would close the screen too.
  if (isOnlyCovered || !std::exchange(_isOpen, false)) return;
  SetWaitingForServer(false);
  _gameMode = nullptr;
  DropRoundManager();
  Broadcaster::Publish(OnGameViewChanged{.Activated = false});
}

}  // namespace vexmo::duel
