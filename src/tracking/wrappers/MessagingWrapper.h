#pragma once

#include "platform/PushMessaging.h"
#include "tracking/wrappers/HeldListeners.h"

namespace vexmo::tracking {

// The push service. Listeners are attached when the service starts, or, with UseSwizzler off, only once the player is
// asked for permission.
class MessagingWrapper {
 public:
  static HeldListeners<const std::string&>& OnTokenReceived();
  static HeldListeners<const platform::PushMessage&>& OnMessageReceived();
  static bool IsAvailable() { return OnMessageReceived().IsAttached(); }

  // These are never held back.
  static Promise<> SubscribeAsync(const std::string& topic) { return platform::PushMessaging::Get().Subscribe(topic); }
  static Promise<> UnsubscribeAsync(const std::string& topic) {
    return platform::PushMessaging::Get().Unsubscribe(topic);
  }
  static Promise<std::string> GetTokenAsync() { return platform::PushMessaging::Get().Token(); }

  static bool& UseSwizzler();
  static void RequestPermission();
  static void ListenForInit();

 private:
  static void Init();
  static void InvokeDelayedCalls();
};

}  // namespace vexmo::tracking
