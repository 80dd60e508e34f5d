#pragma once

#include <exception>
#include <string>

#include "tracking/modules/AbstractSdkModule.h"

namespace vexmo::tracking {

// Diagnostics for crash reports. They can be called from anywhere at any time; the component names the player.
class CrashReportModule : public AbstractSdkModule {
 public:
  static void Log(const std::string& text);
  static void LogError(const std::string& message);           // an error in the log, and a non-fatal report
  static void LogException(const std::exception_ptr& error);  // a non-fatal report alone
  static void LogException(const std::exception& error);
  static void SetKey(const std::string& key, const std::string& value);

 protected:
  void OnSdkAvailable() override { Note("Available"); }
  void OnLogin() override;
  void OnLogout() override { Note("Logout OK"); }
};

}  // namespace vexmo::tracking
