/*
 * Answers that no other app can be opened and writes each request to the log, where it can be seen
 * although nothing starts.
 */
#include "platform/OtherApps.h"

#include "engine/core/Log.h"

namespace vexmo::platform {

namespace {

class NoOtherApps : public OtherApps {
 public:
  bool CanOpenApplication(const std::string& appId) override {
    Log::Information("Can Open Application? {}", appId);
    return false;
  }
  void OpenApplication(const std::string& appId) override { Log::Information("Try Open Application: {}", appId); }
};

}  // namespace

std::unique_ptr<OtherApps> OtherApps::Make() { return std::make_unique<NoOtherApps>(); }

}  // namespace vexmo::platform
