/*
 * Declares a search box that reports a submitted text, an emptied field and a click on itself
 * separately.
 */
#pragma once

#include "engine/canvas/Button.h"
#include "ui/widgets/fields/VXInputField.h"

namespace vexmo::ui {

// A text field with a button that searches for what stands in it.
class VXSearchField : public Component, public ClickHandler {
 public:
  // Carries the field's text, and is raised only while the field is valid.
  Event<std::string> OnSubmit;
  // Raised as soon as a change leaves the text empty, without a submit.
  Event<> OnEmpty;
  Action<> OnClick;

  VXInputField& InputField() const { return *_inputField; }
  void SetValidation(InputValidation validation) { _inputField->SetValidation(std::move(validation)); }

  void Awake() override;
  void OnDestroy() override;
  void OnPointerClick(const PointerEvent&) override { OnClick(); }

  static constexpr auto Fields() {
    return FieldTable(Field("field", &VXSearchField::_inputField), Field("confirm", &VXSearchField::_confirmButton));
  }

 private:
  void OnValueChanged(std::string text);
  void Submit();
  // Ignores the text it is handed; Submit reads the field's own.
  void OnInputSubmit(std::string) { Submit(); }

  Ref<VXInputField> _inputField;
  Ref<Button> _confirmButton;
};

}  // namespace vexmo::ui
