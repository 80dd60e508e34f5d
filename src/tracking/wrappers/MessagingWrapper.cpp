/*
 * Attaches the token and message listeners to the push service by one of two routes, which
 * UseSwizzler selects. With it on, Init attaches them when the SDK app becomes available; with it
 * off, Init does nothing and RequestPermission does the work. The flag is read at that moment, so
 * it has to be set before.
 */
#include "tracking/wrappers/MessagingWrapper.h"

#include "engine/core/Log.h"
#include "tracking/wrappers/SdkAppWrapper.h"

namespace vexmo::tracking {

namespace {
struct MessagingState {
  bool useSwizzler = true;
  HeldListeners<const std::string&> tokenListeners;
  HeldListeners<const platform::PushMessage&> messageListeners;
};
MessagingState& SharedMessaging() { return ProcessWide<MessagingState>(); }
}  // namespace

HeldListeners<const std::string&>& MessagingWrapper::OnTokenReceived() { return SharedMessaging().tokenListeners; }
HeldListeners<const platform::PushMessage&>& MessagingWrapper::OnMessageReceived() {
  return SharedMessaging().messageListeners;
}
bool& MessagingWrapper::UseSwizzler() { return SharedMessaging().useSwizzler; }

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
  // Attached last, as IsAvailable looks at the message listeners alone and so turns true when both
  // are in place.
  OnMessageReceived().AttachTo(platform::PushMessaging::Get().MessageReceived);
}

}  // namespace vexmo::tracking
