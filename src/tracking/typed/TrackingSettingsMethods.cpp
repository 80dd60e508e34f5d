/*
 * Keeps the on and off switches of typed events in step with the server's settings. Init
 * subscribes to the updates, and each update rebuilds the map that
 * TrackingMethods::ShouldTrackEvent asks.
 */
#include "tracking/typed/TrackingSettingsMethods.h"

#include "backend/HubModules.h"
#include "services/core/CoreLogger.h"

namespace vexmo::tracking {

namespace {

struct EventSwitch {
  std::string TrackingEvent;
  bool Enabled = false;

  static constexpr auto Fields() {
    return FieldTable(Field("TrackingEvent", &EventSwitch::TrackingEvent), Field("Enabled", &EventSwitch::Enabled));
  }
};

struct TrackingSettingsConfig {
  int PingIntervalInSeconds = 0;
  std::vector<EventSwitch> TrackingEventStatus;

  static constexpr auto Fields() {
    return FieldTable(Field("PingIntervalInSeconds", &TrackingSettingsConfig::PingIntervalInSeconds),
                      Field("TrackingEventStatus", &TrackingSettingsConfig::TrackingEventStatus));
  }
};

}  // namespace

void TrackingSettingsMethods::Init(const backend::VantorMethodsParams& params) {
  VantorMethods::Init(params);
  // Without this module nothing is subscribed, the map stays empty and no event is switched off.
  if (auto* common = backend::FindModule<backend::CommonMethods>())
    common->OnSettingsUpdated.Add({this, &TrackingSettingsMethods::OnSettingsReceived});
}

void TrackingSettingsMethods::OnSettingsReceived(const backend::SettingsData&) {
  const auto config = backend::ClientProperty<TrackingSettingsConfig>("TrackingSettings");
  // Starts from empty, so an event that the new settings no longer name loses its switch and is
  // sent again.
  _eventStatusByName.clear();
  // The first entry for a name wins: "a" on, then "a" off, leaves it on and logs an error.
  for (const auto& [name, isEnabled] : config.TrackingEventStatus)
    if (!_eventStatusByName.emplace(name, isEnabled).second)
      services::CoreLogger::LogError("EventStatus " + name + " already in the dictionary.");
  // Zero keeps the interval known so far, which is 30 at first.
  if (config.PingIntervalInSeconds != 0) _pingIntervalInSeconds = config.PingIntervalInSeconds;
}

const Register<TrackingSettingsMethods> registered;

}  // namespace vexmo::tracking
