/*
 * Watches over a wait from Begin to End: Update counts the seconds and, when they run out, Tell
 * puts a message with a retry button in the overlay's place. While that message stands the
 * counting rests, and a retry starts the wait afresh.
 */
#include "login/scenes/LoginWait.h"

#include "backend/Vantor.h"
#include "engine/core/Clock.h"
#include "services/texts/Localisation.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::login {

using services::Localisation;
using ui::GenericPopupData;
using ui::LoadingIndicatorFullscreen;

namespace {
constexpr double LongestWait = 10, LongestStall = 4;  // seconds

connector::QueueExecutor& Queue() { return backend::Vantor::Instance()->QueueExecutor(); }
}  // namespace

void LoginWait::Begin(ui::LoadingTextPosition textPosition) {
  CloseMessage();
  _isWaiting = true;
  _waited = _stalled = 0;
  _textPosition = textPosition;
  LoadingIndicatorFullscreen::Show(false, textPosition);
  Queue().RetryNow();
}

void LoginWait::End() {
  CloseMessage();
  _isWaiting = false;
  LoadingIndicatorFullscreen::Hide();
}

void LoginWait::Update() {
  if (!_isWaiting || _message) return;
  if (Queue().Stop) return End();  // the popup that asks for the upgrade says it all
  // One that was about to hide itself has done so all the same.
  if (!LoadingIndicatorFullscreen::IsVisible()) LoadingIndicatorFullscreen::Show(false, _textPosition);

  _waited += Clock::UnscaledDeltaTime();
  // A request under way clears the stall but not the total. So the message comes after 10 seconds
  // in any case, or sooner after 4 in a row without a request.
  _stalled = Queue().HasRequestUnderWay() ? 0 : _stalled + Clock::UnscaledDeltaTime();
  if (_waited < LongestWait && _stalled < LongestStall) return;
  // An idle queue has nothing left that could still bring an answer, so the server isn't blamed
  // for being out of reach.
  if (Queue().IsIdle())
    TellOfRefusal();
  else
    Tell(Localisation::Text("login_no_server_header"), Localisation::Text("login_no_server_body"));
}

void LoginWait::TellOfRefusal() { Tell(Terms::ERROR_OOPS_TITLE(), Terms::ERROR_OOPS_MESS()); }

void LoginWait::Tell(const std::string& header, const std::string& body) {
  // Checked here as well, because TellOfRefusal can be called from outside when no wait runs or a
  // message already stands.
  if (!_isWaiting || _message) return;
  LoadingIndicatorFullscreen::Hide();
  const auto message = std::make_shared<GenericPopupData>()->SetForced(header, body, {}, {this, &LoginWait::TryAgain},
                                                                       Localisation::Text("general_retry"));
  _message = _popupHelper->Show(message, true);
  if (_message) _message->DisableAndroidBackNavigation = true;  // there is nothing behind it
}

void LoginWait::CloseMessage() {
  // _message is emptied before the popup closes, so anything that runs during the closing already
  // finds it gone.
  if (const auto message = std::exchange(_message, {})) message->Navigateback();
}

void LoginWait::TryAgain(GenericPopupData::PopupResult) {
  // Begin comes first, so that a listener which calls End really ends the new wait.
  Begin(_textPosition);
  OnTryAgain();
}

const Register<LoginWait> registered;

}  // namespace vexmo::login
