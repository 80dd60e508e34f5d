#include "ui/widgets/buttons/TintedButton.h"

#include "engine/core/Culture.h"
#include "engine/core/Strings.h"
#include "engine/objects/Palette.h"

namespace vexmo::ui {

const RegisterComponent<TintedButton> tintedButton("TintedButton");
const RegisterComponent<TintedTextButton> tintedTextButton("TintedTextButton");
const RegisterComponent<CustomTintedButton> customTintedButton("CustomTintedButton");

void TintedButton::SetInteractable(bool isInteractable) {
  _button->IsInteractable = isInteractable;
  UpdateColors();
}

void TintedButton::UpdateColors() {
  _backgroundImage->SetColor(_button->IsInteractable ? _interactiveColor : _nonInteractiveColor);
}

void TintedButton::CompleteTemplate() {
  if (!_button) _button = GetComponent<VXButton>();
}

void TintedTextButton::SetText(const std::string& text) {
  _text->Content = text;
  FormatText();
}

void TintedTextButton::FormatText() {
  std::string& text = _text->Content;
  if (_formatType == OverrideLocalisationFormattingType::CapitalAll) text = Culture::UpperCase(text);
  if (_formatType == OverrideLocalisationFormattingType::CapitalFirst) {
    const std::string first(Utf16Prefix(text, 1));
    text = Culture::UpperCase(first) + Culture::LowerCase(text.substr(first.size()));
  }
}

void CustomTintedButton::SetColor(const CustomColor& colour) {
  _backgroundImage->SetGradientColors(colour);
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
  SetColor(_overrideColor ? *_overrideColor : *own);
}

void CustomTintedButton::CompleteTemplate() {
  if (!_button) _button = GetComponent<VXButton>();
  if (_button && _backgroundImage && _interactiveColor && _nonInteractiveColor) UpdateColors();
}

}  // namespace vexmo::ui
