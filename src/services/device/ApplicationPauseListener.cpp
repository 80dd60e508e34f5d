/*
 * Turns the device's reports of focus and pause into process-wide events and keeps the crash
 * reporter's keys up to date. Both reports go through Remember, so when a lost focus is followed
 * by a pause, only the first raises OnPauseEvent. The events live outside the object, so listening
 * doesn't need an instance.
 */
#include "services/device/ApplicationPauseListener.h"

#include "engine/core/Clock.h"
#include "platform/CrashReporter.h"
#include "services/time/CommonHelper.h"

namespace vexmo::services {

namespace {

struct Events {
  Event<> paused;
  Event<> resumed;
  Event<bool> reported;
};

void RaiseEvents(bool isPaused) {
  isPaused ? ApplicationPauseListener::OnPauseEvent()() : ApplicationPauseListener::OnResumeEvent()();
  platform::CrashReporter::Get().Log(isPaused ? "Background=True" : "Background=False");
}

void UpdateCrashReportKeys(bool isPaused) {
  auto& reporter = platform::CrashReporter::Get();
  reporter.SetKey("Background", isPaused ? "true" : "false");
  // On a pause the time keys stay as the last return left them.
  if (isPaused) return;
  const DateTime now = Clock::LocalNow();
  reporter.SetKey("TimeDiff", (now - CommonHelper::GetCurrentServerTime()).ToString());
  const int hours = CommonHelper::GetLocalOffset(now).Hours();
  // Two hours ahead reads "+2", five behind "-5"; zero is handled apart, as the format would make
  // it "+0".
  reporter.SetKey("TimeZone", hours == 0 ? "0" : fmt::format("{:+}", hours));
}
}  // namespace

Event<>& ApplicationPauseListener::OnPauseEvent() { return ProcessWide<Events>().paused; }
Event<>& ApplicationPauseListener::OnResumeEvent() { return ProcessWide<Events>().resumed; }
Event<bool>& ApplicationPauseListener::OnAppPauseEvent() { return ProcessWide<Events>().reported; }
void ApplicationPauseListener::DisposeAll() { ProcessWide<Events>() = {}; }

// An empty optional differs from both values, so the first report counts as a change, even one
// that says the game is in front.
bool ApplicationPauseListener::Remember(bool isPaused) { return std::exchange(_isPaused, isPaused) != isPaused; }

void ApplicationPauseListener::OnFocus(bool hasFocus) {
  if (Remember(!hasFocus)) RaiseEvents(!hasFocus);
  UpdateCrashReportKeys(!hasFocus);
}

void ApplicationPauseListener::OnPause(bool pauseStatus) {
  const bool hasChanged = Remember(pauseStatus);
  OnAppPauseEvent()(pauseStatus);
  if (hasChanged) RaiseEvents(pauseStatus);
  UpdateCrashReportKeys(pauseStatus);
}

void ApplicationPauseListener::OnDestroy() {
  // Asked first, because the base class may give up the registration in its OnDestroy.
  const bool isRegistered = IsRegistered();
  PersistentSingleton::OnDestroy();
  if (isRegistered) DisposeAll();  // a second copy leaves the listeners of the first
}

const Register<ApplicationPauseListener> registered;

}  // namespace vexmo::services
