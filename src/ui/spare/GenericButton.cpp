/*
 * Writes the label, the icon and the button's flag, then runs UpdateColors, which derives the look
 * of label, extra content and background from the button's own IsInteractable. No copy of that
 * flag is kept here, so a change made directly on the button shows only after the next
 * UpdateColors.
 */
#include "ui/spare/GenericButton.h"

namespace vexmo::ui {

void GenericButton::SetText(const std::string& text) {
  if (_text) _text->Content = text;
  UpdateColors();
}

void GenericButton::SetTextAndIcon(const std::string& text, const SpriteRef& icon, bool isLeftIcon) {
  if (_text) _text->Content = text;
  if (_icon) {
    _icon->SetSprite(icon);
    _icon->Object().SetActive(icon != nullptr);
    // The order among the siblings decides the side: first for left, last for right.
    isLeftIcon ? _icon->Object().MoveToBack() : _icon->Object().MoveToFront();
  }
  UpdateColors();
}

void GenericButton::SetInteractable(bool isInteractable) {
  _button->IsInteractable = isInteractable;
  UpdateColors();
}

void GenericButton::UpdateColors() {
  const bool isInteractable = _button->IsInteractable;
  if (_text) _text->SetColour(isInteractable ? _interactiveTextColor : _nonInteractiveTextColor);
  if (_extraContentCG) _extraContentCG->Alpha = isInteractable ? 1 : 0.5f;
  isInteractable ? _backgroundImage->SetColor() : _backgroundImage->SetColor(_nonInteractiveColor);
}

const Register<GenericButton> registered;

}  // namespace vexmo::ui
