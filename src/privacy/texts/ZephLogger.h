#pragma once

#include <string_view>

namespace vexmo::privacy {

// The lines of the help and privacy centre, each with who writes it.
class ZephLogger {
 public:
  static void Log(std::string_view message, std::string_view context);
  static void LogWarning(std::string_view message, std::string_view context);
  static void LogError(std::string_view message, std::string_view context = "-");
  static void LogEvent(std::string_view message, std::string_view context);
};

}  // namespace vexmo::privacy
