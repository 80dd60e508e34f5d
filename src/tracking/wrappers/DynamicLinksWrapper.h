#pragma once

#include "platform/DynamicLinks.h"
#include "tracking/wrappers/HeldListeners.h"

namespace vexmo::tracking {

// The link service. Listeners are attached when it starts.
class DynamicLinksWrapper {
 public:
  static HeldListeners<const platform::DynamicLink&>& OnDynamicLinkReceived();
  static bool IsAvailable() { return OnDynamicLinkReceived().IsAttached(); }

  static void ListenForInit();

 private:
  static void Init();
};

}  // namespace vexmo::tracking
