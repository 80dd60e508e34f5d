#pragma once

#include <string_view>

namespace vexmo::services {

// Lines marked with their level and the name of who writes them: "⚠️ [QueueExecutor] …".
class CoreLogger {
 public:
  static constexpr std::string_view DefaultTag = "CoreLogger";

  // Without a screen, lines that ask for it go to the standard output instead of the log.
  static void Log(std::string_view message, std::string_view logTag = DefaultTag,
                  bool hideStackTraceInBatchMode = false);
  static void LogWarning(std::string_view message, std::string_view logTag = DefaultTag,
                         bool hideStackTraceInBatchMode = false);
  static void LogError(std::string_view message, std::string_view logTag = DefaultTag,
                       bool hideStackTraceInBatchMode = false);
};

}  // namespace vexmo::services
