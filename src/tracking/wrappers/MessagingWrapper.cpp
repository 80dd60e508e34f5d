#include "tracking/wrappers/MessagingWrapper.h"

#include "engine/core/Log.h"
#include "tracking/wrappers/SdkAppWrapper.h"

namespace vexmo::tracking {

namespace {
struct State {
  bool useSwizzler = true;
  HeldListeners<const std::string&> tokenListeners;
  HeldListeners<const platform::PushMessage&> messageListeners;
};
State& Shared() { return ProcessWide<State>(); }
}  // namespace

HeldListeners<const std::string&>& MessagingWrapper::OnTokenReceived() { return Shared().tokenListeners; }
HeldListeners<const platform::PushMessage&>& MessagingWrapper::OnMessageReceived() { return Shared().messageListeners; }
bool& MessagingWrapper::UseSwizzler() { return Shared().useSwizzler; }

void MessagingWrapper::RequestPermission() {
  if (!UseSwizzler()) InvokeDelayedCalls();
}

void MessagingWrapper::ListenForInit() { SdkAppWrapper::AddOnAvailable(&Init); }

void MessagingWrapper::Init() {
  if (!UseSwizzler()) return;
  Log::Information("[MessagingWrapper] Init");
  InvokeDelayedCalls();
}

void MessagingWrapper::InvokeDelayedCalls() {
  OnTokenReceived().AttachTo(platform::PushMessaging::Get().TokenReceived);
  OnMessageReceived().AttachTo(platform::PushMessaging::Get().MessageReceived);
}

}  // namespace vexmo::tracking
