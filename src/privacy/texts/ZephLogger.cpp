/*
 * Passes messages on to the engine's log at the matching level, with the context in brackets
 * before the message; events go out as information in a colour of their own.
 */
#include "privacy/texts/ZephLogger.h"

#include "engine/core/Log.h"

namespace vexmo::privacy {

void ZephLogger::Log(std::string_view message, std::string_view context) {
  // Qualified, since plain Log means this class's own method here.
  vexmo::Log::Information("ZEPH Center [{}] - {}", context, message);
}

void ZephLogger::LogWarning(std::string_view message, std::string_view context) {
  vexmo::Log::Warning("ZEPH Center [{}] - {}", context, message);
}

void ZephLogger::LogError(std::string_view message, std::string_view context) {
  vexmo::Log::Error("ZEPH Center [{}] - {}", context, message);
}

void ZephLogger::LogEvent(std::string_view message, std::string_view context) {
  vexmo::Log::Information("<color='#AAAAFF'>ZEPH Center Event: [{}] - {}</color>", context, message);
}

}  // namespace vexmo::privacy
