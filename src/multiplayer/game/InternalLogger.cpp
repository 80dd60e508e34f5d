/*
 * Writes tagged lines to the log and passes errors on to the crash reports, which get the message
 * without the tag.
 */
#include "multiplayer/game/InternalLogger.h"

#include "engine/core/Log.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::multiplayer {

using tracking::CrashReportModule;

void InternalLogger::LogInternal(const std::string& message) const { Log::Information("{} - {}", _tag, message); }

void InternalLogger::LogErrorInternal(const std::string& message) const {
  Log::Error("{} - {}", _tag, message);
  CrashReportModule::Log(message);
  CrashReportModule::LogError(message);
}

// The crash report gets the exception object itself, after its text has gone there as a log line.
void InternalLogger::LogErrorInternal(const std::exception& error) const {
  Log::Error("{} - {}", _tag, error.what());
  CrashReportModule::Log(error.what());
  CrashReportModule::LogException(error);
}

}  // namespace vexmo::multiplayer
