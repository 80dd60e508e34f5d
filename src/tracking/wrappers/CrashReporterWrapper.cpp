/*
 * Forwards log lines, exceptions, the user id and custom keys to the crash reporter, or stores
 * them until Init. Lines and exceptions are queued one by one, while the user id and each key keep
 * just their latest value. When Init has handed these over it sets isAvailable, and from then on
 * calls go straight through.
 */
#include "tracking/wrappers/CrashReporterWrapper.h"

#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "platform/CrashReporter.h"
#include "tracking/wrappers/HeldCalls.h"
#include "tracking/wrappers/SdkAppWrapper.h"

namespace vexmo::tracking {

using platform::CrashReporter;

namespace {

struct CustomKey {
  std::string key, value;
};

struct CrashReporterState {
  bool isAvailable = false;
  HeldCalls lines, exceptions;
  std::string userId;
  std::vector<CustomKey> keys;  // in the order of their first use
};
CrashReporterState& SharedCrashReporter() { return ProcessWide<CrashReporterState>(); }

}  // namespace

void CrashReporterWrapper::Log(const std::string& message) {
  if (SharedCrashReporter().isAvailable) return CrashReporter::Get().Log(message);
  SharedCrashReporter().lines.Add([message] { CrashReporter::Get().Log(message); });
}

void CrashReporterWrapper::LogException(const std::exception_ptr& error) {
  if (SharedCrashReporter().isAvailable) return CrashReporter::Get().Report(error);
  // The captured exception_ptr keeps the exception object alive until the replay, after the
  // caller's catch block has ended.
  SharedCrashReporter().exceptions.Add([error] { CrashReporter::Get().Report(error); });
}

void CrashReporterWrapper::SetUserId(const std::string& userId) {
  if (SharedCrashReporter().isAvailable) return CrashReporter::Get().SetUserId(userId);
  SharedCrashReporter().userId = userId;
}

void CrashReporterWrapper::SetCustomKey(const std::string& key, const std::string& value) {
  if (SharedCrashReporter().isAvailable) return CrashReporter::Get().SetKey(key, value);
  // Overwrites a known key in place: level=1, room=2, level=3 before the start leaves level=3,
  // room=2, and so two SetKey calls in Init.
  auto& keys = SharedCrashReporter().keys;
  if (const auto known = std::ranges::find(keys, key, &CustomKey::key); known != keys.end())
    known->value = value;
  else
    keys.push_back({key, value});
}

void CrashReporterWrapper::ListenForInit() { SdkAppWrapper::AddOnAvailable(&Init); }

void CrashReporterWrapper::Init() {
  // Needs the namespace, because plain Log in this class means its own method.
  vexmo::Log::Information("[CrashReporterWrapper] Init");
  CrashReporterState& state = SharedCrashReporter();
  CrashReporter& reporter = CrashReporter::Get();
  reporter.SetCollection(true);
  // Held lines reach the reporter before any held exception is reported. With two queues, the
  // order in which lines and exceptions alternated is lost.
  state.lines.Replay();
  state.exceptions.Replay();
  // An id that is blank or was never set isn't sent.
  if (!IsBlank(state.userId)) reporter.SetUserId(std::exchange(state.userId, {}));
  for (const auto& [key, value] : std::exchange(state.keys, {})) reporter.SetKey(key, value);
  state.isAvailable = true;
}

}  // namespace vexmo::tracking
