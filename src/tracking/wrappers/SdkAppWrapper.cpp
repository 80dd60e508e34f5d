/*
 * Checks the dependencies of the outside services and, when they are in order, runs the handlers
 * that the other wrappers have registered. On any other status only an error is logged, and the
 * wrappers go on holding their calls.
 */
#include "tracking/wrappers/SdkAppWrapper.h"

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "platform/OutsideServices.h"

namespace vexmo::tracking {

namespace {
struct SdkAppState : Owner {
  Event<> onAvailable;
  bool isAvailable = false;
};
SdkAppState& SharedSdkApp() { return ProcessWide<SdkAppState>(); }
}  // namespace

void SdkAppWrapper::Init() {
  Log::Information("[SdkAppWrapper] Init");
  platform::OutsideServices::Get().CheckAndFixDependencies().Then(&SharedSdkApp(), [](const std::string& status) {
    if (status != platform::OutsideServices::Available)
      return Log::Error("[SdkAppWrapper] Could not resolve all outside service dependencies: {}", status);
    // Set before the event is raised, so that a handler asking IsAvailable gets true.
    SharedSdkApp().isAvailable = true;
    SharedSdkApp().onAvailable();
  });
}

bool SdkAppWrapper::IsAvailable() { return SharedSdkApp().isAvailable; }

void SdkAppWrapper::AddOnAvailable(const Action<>& handler) {
  SharedSdkApp().onAvailable.Add(handler);
  // The event has already been raised by then, so a latecomer is called here at once.
  if (IsAvailable()) handler();
}

}  // namespace vexmo::tracking
