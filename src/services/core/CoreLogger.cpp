#include "services/core/CoreLogger.h"

#include <SDL.h>

#include <cstdio>

#include "engine/core/Log.h"

namespace vexmo::services {

namespace {
bool HasNoScreen() { return SDL_WasInit(SDL_INIT_VIDEO) == 0; }

void Write(LogLevel level, std::string_view mark, std::string_view message, std::string_view tag, bool toOutput) {
  const std::string line = fmt::format("{} [{}] {}", mark, tag, message);
  if (toOutput && HasNoScreen())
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
