#include "backend/settings/CommonMethods.h"

#include "engine/core/Clock.h"
#include "platform/Device.h"
#include "services/time/TickUtil.h"

namespace vexmo::backend {

namespace {
const RegisterAsset<CommonMethods> registered("CommonMethods");
}

void CommonMethods::Init(const VantorMethodsParams& params) {
  VantorMethods::Init(params);
  _settingsData->OnUpdated.Add({this, &CommonMethods::OnSettingsDataUpdated});
}

Promise<connector::Settings> CommonMethods::RequestGetSettings() {
  connector::RequestSettings request;
  request.user.deviceId = platform::Device::Get().Id();
  const auto settings = Send(request)
                            .Then(this,
                                  [this](const connector::Settings& answer) {
                                    services::TickUtil::Reset();  // first: whoever hears of them reads the clock
                                    _settingsData->Set(answer);
                                    _settingsLastRequestedTime = Clock::SinceStart();
                                  })
                            .Catch([](const std::exception& error) { Log::Error("settings: {}", error.what()); });
  settings.OnSettled([](const std::exception_ptr&) {});
  return settings;
}

std::optional<TimeSpan> CommonMethods::SettingsAge() const {
  if (!_settingsLastRequestedTime) return std::nullopt;
  return TimeSpan::FromSeconds(Clock::SinceStart() - *_settingsLastRequestedTime);
}

int64_t CommonMethods::Timestamp() const {
  return _settingsData->IsSet() ? _settingsData->Get()->Timestamp : Clock::UtcNow().EpochMilliseconds();
}

void CommonMethods::TryRefreshData() {
  const auto age = SettingsAge();
  if (age && age->TotalMinutes() > _settingsRefreshIntervalMinutes) RequestGetSettings();
}

void CommonMethods::OnLogout(bool clearPersistence) {
  if (clearPersistence) _settingsData->ClearMemoryAndFile();
  _settingsLastRequestedTime.reset();
}

}  // namespace vexmo::backend
