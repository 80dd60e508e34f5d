/*
 * Starts with the preloader hidden and, if there is a ContentSizeFitter, lets the height alone
 * follow the content.
 */
#include "privacy/navigation/NavigationViewController.h"

#include "engine/canvas/ContentSizeFitter.h"

namespace vexmo::privacy {

void NavigationViewController::OnAwake() {
  HidePreloader();
  if (auto* fitter = GetComponent<ContentSizeFitter>()) {
    fitter->Width = Fit::None;
    fitter->Height = Fit::Preferred;
  }
}

}  // namespace vexmo::privacy
