/*
 * Passes taps to the subclass until PlayOutro drops the listeners, so no tap starts the outro
 * twice.
 */
#include "solo/popups/AnimatedPopup.h"

namespace vexmo::solo {

void AnimatedPopup::Awake() {
  UIViewController::Awake();
  _backButton->OnClick.Add({this, &AnimatedPopup::OnTap});
}

void AnimatedPopup::PlayOutro() {
  _backButton->OnClick.Clear();
  _states->Play("Outro");
  CallAfter(_outroDelay, [this] { Navigateback(); });
}

}  // namespace vexmo::solo
