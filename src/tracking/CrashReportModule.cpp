/*
 * Passes log lines, keys and non-fatal errors to the crash reporter, and ties reports to the
 * player at login. The static functions work without an instance; Log, LogError and SetKey also
 * write to the game's own log.
 */
#include "tracking/CrashReportModule.h"

#include "account/VexmoUserMethods.h"
#include "tracking/wrappers/CrashReporterWrapper.h"

namespace vexmo::tracking {

namespace {
constexpr const char* ModuleName = "CrashReportModule";
}  // namespace

void CrashReportModule::Log(const std::string& text) {
  // Log alone would name this class's own function here.
  vexmo::Log::Information(Tagged(ModuleName, "Log: " + text));
  CrashReporterWrapper::Log(text);
}

void CrashReportModule::LogError(const std::string& message) {
  vexmo::Log::Error(Tagged(ModuleName, "Error: " + message));
  LogException(std::runtime_error(message));
}

void CrashReportModule::LogException(const std::exception_ptr& error) { CrashReporterWrapper::LogException(error); }

void CrashReportModule::LogException(const std::exception& error) {
  // Only the text of what() is kept; the error's own type is lost.
  LogException(std::make_exception_ptr(std::runtime_error(error.what())));
}

void CrashReportModule::SetKey(const std::string& key, const std::string& value) {
  vexmo::Log::Information(Tagged(ModuleName, fmt::format("Set key: {} value: {}", key, value)));
  CrashReporterWrapper::SetCustomKey(key, value);
}

void CrashReportModule::OnLogin() {
  const int64_t userId = UserMethods().GetUserId();
  CrashReporterWrapper::SetUserId(std::to_string(userId));
  SetKey(ModuleName, "Available");
  // An id of 0 counts as no user, though it was set above.
  Note(userId != 0 ? "Login OK - userId:True" : "Login OK - userId:False");
}

const Register<CrashReportModule> registered({ModuleName});

}  // namespace vexmo::tracking
