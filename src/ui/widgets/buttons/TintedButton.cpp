/*
 * Gives the background one of two colours, depending on the button. The state is set before
 * UpdateColors, which reads it back from there.
 */
#include "ui/widgets/buttons/TintedButton.h"

namespace vexmo::ui {

void TintedButton::SetInteractable(bool isInteractable) {
  _button->IsInteractable = isInteractable;
  UpdateColors();
}

void TintedButton::UpdateColors() {
  _backgroundImage->SetColor(_button->IsInteractable ? _interactiveColor : _nonInteractiveColor);
}

void TintedButton::CompleteTemplate() {
  // A button given in the fields is kept.
  if (!_button) _button = GetComponent<VXButton>();
}

const Register<TintedButton> registered;

}  // namespace vexmo::ui
