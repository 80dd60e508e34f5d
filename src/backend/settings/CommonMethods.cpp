/*
 * Fetches the settings and uses their timestamp to set the game's clock by the server's. Each
 * answer resets TickUtil and stores how far the server is ahead of the device; at the next start,
 * Init uses that offset and the kept settings to estimate the time passed since. Later refreshes
 * depend on the age of the last answer in this session.
 */
#include "backend/settings/CommonMethods.h"

#include "engine/core/Clock.h"
#include "engine/core/Numbers.h"
#include "engine/data/Preferences.h"
#include "platform/Device.h"
#include "services/time/TickUtil.h"

namespace vexmo::backend {

namespace {

constexpr const char* ClockAheadKey = "ServerClockAhead";  // of the device's, in seconds
}  // namespace

void CommonMethods::Init(const VantorMethodsParams& params) {
  VantorMethods::Init(params);
  // Added before the early return below, so that updates are heard even after a start offline or
  // without kept settings.
  _settingsData->OnUpdated.Add({this, &CommonMethods::OnSettingsDataUpdated});
  // Until the server tells the time again, the device's clock says how long ago it did so in an earlier run. Offline
  // nothing would put a calendar right that was moved.
  if (!_settingsData->IsSet() || !platform::Device::Get().IsOnline()) return;
  // The LL matters: in 32 bits, an offset of more than about 24 days would overflow as
  // milliseconds.
  const int64_t now = Clock::UtcNow().EpochMilliseconds() + 1000LL * Preferences::GetInt(ClockAheadKey);
  // With the device at 1,000,000 ms, an offset of 120 s and a timestamp of 900,000, the result is
  // 220,000 ms. A device clock that was set back could make it negative, hence the floor of zero.
  services::TickUtil::Reset(std::max<int64_t>(now - Timestamp(), 0));
}

Promise<connector::Settings> CommonMethods::RequestGetSettings() {
  connector::RequestSettings request;
  request.user.deviceId = platform::Device::Get().Id();
  const auto settings = Send(request)
                            .Then(this,
                                  [this](const connector::Settings& answer) {
                                    services::TickUtil::Reset();  // first: whoever hears of them reads the clock
                                    // Positive when the server is ahead: 5000 ms are stored as 5,
                                    // and a server that is behind gives a negative number.
                                    const int64_t ahead = answer.timestamp - Clock::UtcNow().EpochMilliseconds();
                                    Preferences::SetInt(ClockAheadKey, ToInt(ahead / 1000.0));
                                    _settingsData->Set(answer);
                                    _settingsLastRequestedTime = Clock::SinceStart();
                                  })
                            .Catch([](const std::exception& error) { Log::Error("settings: {}", error.what()); });
  // TryRefreshData drops the returned promise, so the chain is ended here; other callers can still
  // add their own handlers.
  settings.OnSettled([](const std::exception_ptr&) {});
  return settings;
}

std::optional<TimeSpan> CommonMethods::SettingsAge() const {
  // No answer since the start or the last logout means no age, which is not the same as an age of
  // zero.
  if (!_settingsLastRequestedTime) return std::nullopt;
  return TimeSpan::FromSeconds(Clock::SinceStart() - *_settingsLastRequestedTime);
}

int64_t CommonMethods::Timestamp() const {
  return _settingsData->IsSet() ? _settingsData->Get()->Timestamp : Clock::UtcNow().EpochMilliseconds();
}

void CommonMethods::TryRefreshData() {
  const auto age = SettingsAge();
  // Without an age nothing is sent: the first request has to come from elsewhere, and this only
  // renews settings older than the interval.
  if (age && age->TotalMinutes() > _settingsRefreshIntervalMinutes) RequestGetSettings();
}

void CommonMethods::OnLogout(bool clearPersistence) {
  if (clearPersistence) _settingsData->ClearMemoryAndFile();
  // Forgotten even when the kept settings stay, so TryRefreshData rests until settings have been
  // fetched again.
  _settingsLastRequestedTime.reset();
}

const Register<CommonMethods> registered;

}  // namespace vexmo::backend
