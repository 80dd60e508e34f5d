/*
 * Brings the field's own submit and the confirm button together in Submit, and lets each change of
 * the text decide whether the button can be tapped.
 */
#include "ui/spare/VXSearchField.h"

namespace vexmo::ui {

void VXSearchField::Awake() {
  vexmo::InputField& input = _inputField->InputField();
  input.OnValueChanged.Add({this, &VXSearchField::OnValueChanged});
  input.OnSubmit.Add({this, &VXSearchField::OnInputSubmit});
  _confirmButton->OnClick.Add({this, &VXSearchField::Submit});
}

void VXSearchField::OnDestroy() {
  if (_inputField) {
    // Clear drops every handler, including those that others have added to the inner field.
    _inputField->InputField().OnValueChanged.Clear();
    _inputField->InputField().OnSubmit.Clear();
  }
  if (_confirmButton) _confirmButton->OnClick.Clear();
}

// The field may hear of the new text only after this.
void VXSearchField::OnValueChanged(std::string text) {
  _confirmButton->IsInteractable = _inputField->Accepts(text);
  if (text.empty()) OnEmpty();
}

void VXSearchField::Submit() {
  // Checked here as well, since a submit from the field does not pass through the button.
  if (_inputField->IsValid) OnSubmit(_inputField->Text());
}

const Register<VXSearchField> registered;

}  // namespace vexmo::ui
