/*
 * Writes each event as a line of name, parameters and user to a diary on this device.
 */
#include "platform/Analytics.h"

#include "platform/DeviceFiles.h"

namespace vexmo::platform {

namespace {
class AnalyticsDiary : public Analytics {
 public:
  void LogEvent(const std::string& name, const Json& parameters) override {
    // Events that come while collection is off are dropped, not kept for later. Before SetUserId
    // the user reads "none".
    if (_isOn) WriteDiary("analytics.log", name + " " + JsonText(parameters) + " user " + _userId);
  }
  void SetUserId(const std::string& userId) override { _userId = userId; }
  void SetCollection(bool isOn) override { _isOn = isOn; }

 private:
  std::string _userId = "none";
  bool _isOn = true;
};
}  // namespace

std::unique_ptr<Analytics> Analytics::Make() { return std::make_unique<AnalyticsDiary>(); }

}  // namespace vexmo::platform
