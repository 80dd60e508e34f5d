/*
 * Shows a switch's state by fading its mark instead of sliding a knob.
 */
#include "ui/widgets/toggles/NonPersistedToggle.h"

namespace vexmo::ui {

void NonPersistedToggle::Start() {
  _indicatorImage = _indicator->GetComponent<Image>();
  // The default replaces whatever state was there before, and shows without a fade.
  _isActive = _defaultValueTrue;
  _indicatorImage->SetAlpha(_isActive ? 1 : 0);
}

void NonPersistedToggle::AnimateIndicator() {
  _fade.Stop();
  if (_indicatorImage) _fade = Tween::Alpha(*_indicatorImage, _isActive ? 1 : 0, 0.3);
}

const Register<NonPersistedToggle> registered;

}  // namespace vexmo::ui
