/*
 * Switches an element on or off, by way of its CustomActivator if it has one, else at once and
 * without regard to the delay.
 */
#include "services/activation/CustomActivator.h"

namespace vexmo::services {

void CustomActivate(GameObject& element, bool activate, Action<> callback, float delay) {
  auto* activator = element.GetComponent<CustomActivator>();
  if (!activator) {
    element.SetActive(activate);
    callback();
  } else if (activate) {
    // Switched on first, so that Show works on an object that is already active.
    element.SetActive(true);
    activator->Show(std::move(callback), delay);
  } else {
    GameObject* const hidden = &element;
    activator->Hide({hidden,
                     [hidden, callback] {
                       // Left to the callback, since an object switched off earlier couldn't show
                       // how it disappears.
                       hidden->SetActive(false);
                       callback();
                     }},
                    delay);
  }
}

bool IsActivated(const GameObject& element) {
  const auto* activator = element.GetComponent<CustomActivator>();
  return activator ? activator->IsActive() : element.IsActiveInHierarchy();
}

}  // namespace vexmo::services
