/*
 * Colours a button's gradient by whether it is interactable, unless an override is set. Both
 * setters store their state first, because UpdateColors reads it to choose the colour for
 * SetColor.
 */
#include "ui/widgets/buttons/CustomTintedButton.h"

#include "engine/objects/Palette.h"

namespace vexmo::ui {

void CustomTintedButton::SetColor(const CustomColor& colour) {
  _backgroundImage->SetGradientColors(colour);
  // The label is matched to the midpoint between both tints, as it lies across the gradient.
  if (_button->Text) _button->Text->SetColour(Palette::TextOn(Mix(colour.Tint1, colour.Tint2, 0.5f)));
}

void CustomTintedButton::SetOverrideColor(TwoColorTintedColor* colour) {
  _overrideColor = colour;
  UpdateColors();
}

void CustomTintedButton::SetInteractable(bool isInteractable) {
  _button->IsInteractable = isInteractable;
  UpdateColors();
}

void CustomTintedButton::UpdateColors() {
  const auto& own = _button->IsInteractable ? _interactiveColor : _nonInteractiveColor;
  // The override wins in both states.
  SetColor(_overrideColor ? *_overrideColor : *own);
}

void CustomTintedButton::CompleteTemplate() {
  if (!_button) _button = GetComponent<VXButton>();
  // UpdateColors dereferences all four, so a template that lacks one is left alone.
  if (_button && _backgroundImage && _interactiveColor && _nonInteractiveColor) UpdateColors();
}

const Register<CustomTintedButton> registered;

}  // namespace vexmo::ui
