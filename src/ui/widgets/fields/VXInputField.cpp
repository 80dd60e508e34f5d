/*
 * Checks a text field's content as it changes: ValueChangedHandler stores the verdict in IsValid
 * and shows it as an icon. The error image is separate: it blinks on request and is hidden again
 * by the next selection, checked change or clear. Until SetValidation brings a rule, the handler
 * returns at once and no verdict is made.
 */
#include "ui/widgets/fields/VXInputField.h"

#include "engine/motion/Tween.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::ui {

void VXInputField::Start() {
  ClearValidationErrorFeedback(false);
  _validationIconImage->Object().SetActive(_alwaysShowValidationImage);
  _textInput->OnSelected.Add({this, &VXInputField::OnSelected});
}

void VXInputField::OnDestroy() {
  if (_textInput) {
    _textInput->OnSelected.Remove({this, &VXInputField::OnSelected});
    _textInput->OnValueChanged.Clear();
  }
  _validation = {};
}

void VXInputField::CompleteTemplate() {
  // A colour counts as left out when all four parts are 0, so black with some alpha is kept.
  if (_validColor == Colour{0, 0, 0, 0}) _validColor = Colors::GreenColor;
  if (_invalidColor == Colour{0, 0, 0, 0}) _invalidColor = Colors::RedColor;
}

void VXInputField::SetText(const std::string& text) {
  _textInput->SetValue(text);
  // Checked here directly, so IsValid is up to date on return.
  ValueChangedHandler(text);
}

void VXInputField::Clear() {
  _textInput->SetValue({});
  ClearValidationErrorFeedback(false);
}

void VXInputField::SetValidation(InputValidation validation) {
  _validation = std::move(validation);
  // An empty rule switches checking off: the handler may stay listed but does nothing, and IsValid
  // keeps its last value.
  if (!_validation) return;
  // Taken off first, so that a second rule doesn't leave the handler listed twice.
  _textInput->OnValueChanged.Remove({this, &VXInputField::ValueChangedHandler});
  _textInput->OnValueChanged.Add({this, &VXInputField::ValueChangedHandler});
}

// Without a rule the last verdict stands, whatever the text. With one, the partner's text is
// compared first, and the rule runs only on a match.
bool VXInputField::Accepts(const std::string& text) const {
  if (!_validation) return IsValid;
  return (!_matchPassword || _matchPassword->Text() == text) && _validation(text);
}

void VXInputField::ValueChangedHandler(std::string text) {
  if (!_validation) return;
  ClearValidationErrorFeedback(false);
  IsValid = Accepts(text);
  GameObject& icon = _validationIconImage->Object();
  // The verdict on an empty text is stored all the same; just its icon is hidden.
  if (IsEmpty() && !_alwaysShowValidationImage) return icon.SetActive(false);
  _validationIconImage->SetSprite(IsValid ? _validSprite : _invalidSprite);
  _validationIconImage->SetColour(IsValid ? _validColor : _invalidColor);
  icon.SetActive(_validationIconImage->Sprite() != nullptr);
}

void VXInputField::PingValidationErrorFeedback() {
  if (!_validationErrorImage) return;
  // Ends a blink that still runs and brings the image back at alpha 0, where the new one begins.
  ClearValidationErrorFeedback(true);
  Tween::Alpha(*_validationErrorImage, 1, 0.3).BackAndForth(5);
}

void VXInputField::ClearValidationErrorFeedback(bool isActive) {
  if (!_validationErrorImage) return;
  Tween::StopAllOf(*_validationErrorImage);
  _validationErrorImage->SetAlpha(0);
  _validationErrorImage->Object().SetActive(isActive);
}

const Register<VXInputField> registered;

}  // namespace vexmo::ui
