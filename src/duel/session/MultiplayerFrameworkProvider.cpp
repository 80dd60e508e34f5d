/*
 * Builds the duel's framework, registers its prediction engine and ties room refreshes to login
 * and resume. Initialize picks one of two login handlers, depending on whether account data is
 * already on the device: with data the service is reported available at once, without it only
 * after the login. Either handler serves a single login and then removes itself.
 */
#include "duel/session/MultiplayerFrameworkProvider.h"

#include "duel/DuelRules.h"
#include "duel/session/QuizPredictionEngine.h"
#include "multiplayer/client/MultiplayerMethods.h"
#include "multiplayer/client/UnansweredMoves.h"
#include "services/device/ApplicationPauseListener.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::duel {

using Provider = MultiplayerFrameworkProvider;
using services::ApplicationPauseListener;

namespace {

// In seconds: rooms that came this recently are good enough.
constexpr double LoginWindow = 30;
// Shorter than after a login: rooms 20 seconds old are fetched anew on resume but would do for a
// login.
constexpr double ResumeWindow = 10;

void ReportAvailable() { tracking::CrashReportModule::SetKey("ClassicMultiplayerService", "Available"); }

}  // namespace

Provider& Provider::Instance() { return Assets::Named<Provider>("MultiplayerFrameworkProvider"); }

// The login that has started this is over: the handlers serve a later one.
Routine Provider::Initialize() {
  _framework.emplace(*_refreshService);
  multiplayer::PredictionMultiplayerEngine::RegisterEngine<QuizPredictionEngine>(DuelRules::GameType);
  if (auto* client = multiplayer::MultiplayerMethods::Instance())
    multiplayer::ShowUnansweredMoves(*client, backend::Vantor::Instance()->Persistence());
  ApplicationPauseListener::OnResumeEvent().Add({this, &Provider::OnResume});
  const bool hasAccount = _userMethods->HasLocalUserData();
  if (hasAccount) ReportAvailable();
  _userMethods->OnLoginSuccess.Add(
      {this, hasAccount ? &Provider::OnLoginCompletedWithLocalData : &Provider::OnLoginCompleted});
  co_return;
}

void Provider::Dispose() {
  StopListeningForLogin();
  ApplicationPauseListener::OnResumeEvent().Remove({this, &Provider::OnResume});
}

void Provider::OnLoginCompleted(const backend::LoginResult&) {
  StopListeningForLogin();
  ReportAvailable();
  Resolve();
  _refreshService->Refresh(LoginWindow);
}

void Provider::OnLoginCompletedWithLocalData(const backend::LoginResult&) {
  StopListeningForLogin();
  // Known rooms may be older than the document, and then lack what another device has cleared.
  _refreshService->Refresh(LoginWindow)
      .Then(this,
            [this](const multiplayer::RefreshResultPtr&) {
              // Saves only if something was cleared. When the refresh fails, this step is skipped
              // and the empty Catch lets the error go no further.
              if (_roomService->ClearUnusedDismissedRooms()) _userState->Save(false);
            })
      .Catch([](const std::exception&) {});
}

void Provider::OnResume() { _refreshService->Refresh(ResumeWindow); }

// Removes both handlers, since which one Initialize added isn't remembered.
void Provider::StopListeningForLogin() {
  _userMethods->OnLoginSuccess.Remove({this, &Provider::OnLoginCompleted});
  _userMethods->OnLoginSuccess.Remove({this, &Provider::OnLoginCompletedWithLocalData});
}

// Its constructor runs during static initialization, so the type is registered without a call from
// elsewhere.
const Register<MultiplayerFrameworkProvider> registered;

}  // namespace vexmo::duel
