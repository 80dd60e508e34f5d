#pragma once

#include "engine/core/Event.h"

namespace vexmo::privacy {

// Whoever has to obey the player's answers listens here.
class ConsentEventPublisher {
 public:
  Event<bool> OnAttributionConsentChanged;  // whether the service that counts where players come from may be used
  bool IsAttributionRefused = false;
  void PublishAttributionConsentChanged(bool isAllowed) {
    IsAttributionRefused = !isAllowed;
    OnAttributionConsentChanged(isAllowed);
  }
};
class ConsentEventSubscriber {
 public:
  explicit ConsentEventSubscriber(ConsentEventPublisher& publisher) : _publisher(publisher) {}
  void SubscribeToAttributionConsentChanged(Action<bool> listener) {
    _publisher.OnAttributionConsentChanged.Add(std::move(listener));
  }
  bool IsAttributionRefused() const { return _publisher.IsAttributionRefused; }

 private:
  ConsentEventPublisher& _publisher;
};

}  // namespace vexmo::privacy
