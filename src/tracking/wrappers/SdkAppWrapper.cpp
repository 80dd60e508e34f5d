#include "tracking/wrappers/SdkAppWrapper.h"

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "platform/OutsideServices.h"

namespace vexmo::tracking {

namespace {
struct State : Owner {
  Event<> onAvailable;
  bool isAvailable = false;
};
State& Shared() { return ProcessWide<State>(); }
}  // namespace

void SdkAppWrapper::Init() {
  Log::Information("[SdkAppWrapper] Init");
  platform::OutsideServices::Get().CheckAndFixDependencies().Then(&Shared(), [](const std::string& status) {
    if (status != platform::OutsideServices::Available)
      return Log::Error("[SdkAppWrapper] Could not resolve all outside service dependencies: {}", status);
    Shared().isAvailable = true;
    Shared().onAvailable();
  });
}

bool SdkAppWrapper::IsAvailable() { return Shared().isAvailable; }

void SdkAppWrapper::AddOnAvailable(const Action<>& handler) {
  Shared().onAvailable.Add(handler);
  if (IsAvailable()) handler();
}

void SdkAppWrapper::RemoveOnAvailable(const Action<>& handler) { Shared().onAvailable.Remove(handler); }

}  // namespace vexmo::tracking
