/*
 * Runs the logout as one routine: it announces the logout, asks the backend to log out, and clears
 * tweens, preferences, tracking, routines and sound while the answer is pending. The login scene
 * is loaded only after OnLoggedOut has set the flag that the routine polls.
 */
#include "account/VexmoUserMethods.h"
#include "ads/mediation/AdMediatorApi.h"
#include "backend/Vantor.h"
#include "engine/core/Guarded.h"
#include "engine/data/Preferences.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Scenes.h"
#include "platform/CrashReporter.h"
#include "services/audio/AudioManager.h"
#include "services/bus/Broadcaster.h"
#include "services/device/ApplicationPauseListener.h"
#include "services/routines/RoutineRunner.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"

namespace vexmo::login {

using platform::CrashReporter;

// Ends everything that belongs to the player who leaves, and starts again at the login.
class LogoutScene : public Component {
 public:
  void Start() override { StartRoutine(LogOut()); }

  static constexpr auto Fields() { return FieldTable(Field("userMethods", &LogoutScene::_userMethods)); }

 private:
  Routine LogOut() {
    CrashReporter::Get().SetKey("Logout", "Start");
    _userMethods->LogoutStarted();
    co_await EndOfFrame();  // the push token still says goodbye
    Guarded("adverts at logout", [] { ads::AdMediatorApi::Unsubscribe(); });
    // Only starts the logout; the clearing below doesn't wait for its answer, the loop at the end
    // does.
    backend::Vantor::Instance()->Logout({}, {this, &LogoutScene::OnLoggedOut});
    Tween::StopAll();
    ClearPreferences();
    tracking::TrackingParameters::EndGameRound();
    tracking::TrackingParameters::ExitGameMode();
    services::Broadcaster::DisposeAll();
    services::RoutineRunner::StopAll();
    if (auto* audio = services::AudioManager::Instance()) audio->StopAllAudio();
    ui::LoadingIndicatorFullscreen::Show(true, ui::LoadingTextPosition::Top);
    services::ApplicationPauseListener::DisposeAll();
    Sprite::ReleaseUnused();
    // The login would take up the leaving player again while the hub still says goodbye.
    do co_await Seconds{0.5};
    while (!_isLoggedOut);
    CrashReporter::Get().SetKey("Logout", "Complete");
    Scenes::Load("LoginScene");
  }

  // Deletes all preferences but the frame rate, which is read before and written back after. If
  // none was stored, 60 is written, the same default that SetUpProcess uses.
  void ClearPreferences() {
    constexpr const char* framerateKey = "FramerateSetting";
    const int framerate = Preferences::GetInt(framerateKey, 60);
    Preferences::DeleteAll();
    Preferences::SetInt(framerateKey, framerate);
  }

  void OnLoggedOut() { _isLoggedOut = true; }

  Ref<account::VexmoUserMethods> _userMethods;
  // Looked at every half second and never before the first has passed: an answer after 0.7 seconds
  // is noticed at about 1.0.
  bool _isLoggedOut = false;
};

const Register<LogoutScene> registered;

}  // namespace vexmo::login
