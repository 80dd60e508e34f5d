#pragma once

#include <exception>
#include <string>

namespace vexmo::tracking {

// The crash reporter, usable before it has started.
class CrashReporterWrapper {
 public:
  static void Log(const std::string& message);
  static void LogException(const std::exception_ptr& error);
  static void SetUserId(const std::string& userId);
  static void SetCustomKey(const std::string& key, const std::string& value);

  static void ListenForInit();

 private:
  static void Init();
};

}  // namespace vexmo::tracking
