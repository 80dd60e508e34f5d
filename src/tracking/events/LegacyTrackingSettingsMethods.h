/*
 * Answers by event name from _dictionary, which is separate from the loaded _settingsData;
 * OnSettingsReceived runs BuildDictionary when settings come in.
 */
#pragma once

#include <map>

#include "backend/VantorMethods.h"
#include "backend/settings/SettingsPersistedData.h"

namespace vexmo::tracking {

// The server's switches for the hand-written events, from the client property "TrackingSettings".
class LegacyTrackingSettingsMethods : public backend::VantorMethods {
 public:
  bool HasTrackingSetting(std::string_view eventName) const { return _dictionary.contains(eventName); }
  // Throws std::out_of_range for a name without an entry, so ask HasTrackingSetting first.
  bool GetTrackingActive(std::string_view eventName) const { return _dictionary.at(std::string(eventName)); }

  void Init(const backend::VantorMethodsParams& params) override;

  static constexpr auto Fields() {
    return FieldTable(Field("settingsData", &LegacyTrackingSettingsMethods::_settingsData));
  }

 private:
  void OnSettingsReceived(const backend::SettingsData&) { BuildDictionary(); }
  void BuildDictionary();

  Ref<backend::SettingsPersistedData> _settingsData;
  // std::less<> lets contains search by string_view without building a string.
  std::map<std::string, bool, std::less<>> _dictionary;
};

}  // namespace vexmo::tracking
