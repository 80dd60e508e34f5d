#pragma once

#include <map>

#include "backend/VantorMethods.h"

namespace vexmo::backend {
struct SettingsData;
}  // namespace vexmo::backend

namespace vexmo::tracking {

// Knows which typed events the server has switched on or off. Until the first settings it knows of none.
class TrackingSettingsMethods : public backend::VantorMethods {
 public:
  bool HasTrackingSetting(const std::string& eventName) const { return _eventStatusByName.contains(eventName); }
  bool GetTrackingActive(const std::string& eventName) const { return _eventStatusByName.at(eventName); }
  int GetPingIntervalInSeconds() const { return _pingIntervalInSeconds; }

  void Init(const backend::VantorMethodsParams& params) override;

 private:
  void OnSettingsReceived(const backend::SettingsData&);

  std::map<std::string, bool> _eventStatusByName;
  int _pingIntervalInSeconds = 30;
};

}  // namespace vexmo::tracking
