/*
 * Keeps a lookup from an event's name to its enabled flag, built from the TrackingSettings client
 * property. Init subscribes to settings updates and also builds the lookup straight away.
 */
#include "tracking/events/LegacyTrackingSettingsMethods.h"

namespace vexmo::tracking {

namespace {

struct TrackingEventStatus {
  std::string trackingEvent;
  bool enabled = false;

  static constexpr auto Fields() {
    return FieldTable(Field("TrackingEvent", &TrackingEventStatus::trackingEvent),
                      Field("Enabled", &TrackingEventStatus::enabled));
  }
};

struct TrackingSettingsConfig {
  std::vector<TrackingEventStatus> trackingEventStatus;

  static constexpr auto Fields() {
    return FieldTable(Field("TrackingEventStatus", &TrackingSettingsConfig::trackingEventStatus));
  }
};

}  // namespace

void LegacyTrackingSettingsMethods::Init(const backend::VantorMethodsParams& params) {
  VantorMethods::Init(params);
  _settingsData->OnUpdated.Add({this, &LegacyTrackingSettingsMethods::OnSettingsReceived});
  BuildDictionary();
}

void LegacyTrackingSettingsMethods::BuildDictionary() {
  const auto config = _settingsData->GetClientProperty("TrackingSettings", TrackingSettingsConfig());
  // Cleared first, so events that have left the settings leave the lookup too.
  _dictionary.clear();
  // The first of several entries with one name wins: "a" on and then "a" off leaves it on, with a
  // warning.
  for (const auto& [name, enabled] : config.trackingEventStatus)
    if (name.empty() || !_dictionary.emplace(name, enabled).second)
      Log::Warning("TrackingSettings: the entry \"{}\" is nameless or repeated, and is skipped", name);
}

const Register<LegacyTrackingSettingsMethods> registered;

}  // namespace vexmo::tracking
