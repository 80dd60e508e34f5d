/*
 * Puts a mark and a tag before a message, as in "💬 [Shop] opened", and writes the line. The public
 * methods differ only in level and mark.
 */
#include "services/core/CoreLogger.h"

#include <cstdio>

#include "engine/core/Log.h"
#include "engine/screen/Screen.h"

namespace vexmo::services {

namespace {
void Write(LogLevel level, std::string_view mark, std::string_view message, std::string_view tag, bool toOutput) {
  const std::string line = fmt::format("{} [{}] {}", mark, tag, message);
  // The flag counts only when there is no window. This way bypasses Log::Write and drops the
  // level, so the line is masked here and the mark alone shows how serious it is.
  if (toOutput && !Screen::HasWindow())
    fmt::print("{}\n", Log::MaskSecrets(line));
  else
    Log::Write(level, line);
}
}  // namespace

void CoreLogger::Log(std::string_view message, std::string_view logTag, bool hideStackTraceInBatchMode) {
  Write(LogLevel::Information, "💬", message, logTag, hideStackTraceInBatchMode);
}

void CoreLogger::LogWarning(std::string_view message, std::string_view logTag, bool hideStackTraceInBatchMode) {
  Write(LogLevel::Warning, "⚠️", message, logTag, hideStackTraceInBatchMode);
}

void CoreLogger::LogError(std::string_view message, std::string_view logTag, bool hideStackTraceInBatchMode) {
  Write(LogLevel::Error, "❌", message, logTag, hideStackTraceInBatchMode);
}

}  // namespace vexmo::services
