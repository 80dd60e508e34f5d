#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/InputField.h"
#include "privacy/elements/TextElements.h"

namespace vexmo::privacy {

class ToggleElement : public TextElement {
 public:
  bool IsOn() const { return _toggle->IsOn(); }
  void SetOn(bool isOn) { _toggle->SetOn(isOn); }
  Event<bool>& OnToggleValueChanged() { return _toggle->OnValueChanged; }

  void ApplyTheme() override {
    TextElement::ApplyTheme();
    Paint(_checkmark, Theme().TextForegroundColor);
  }

  static constexpr auto Fields() {
    return ExtendFields<TextElement>(Field("toggle", &ToggleElement::_toggle),
                                     Optional("checkmark", &ToggleElement::_checkmark));
  }

 private:
  Ref<Toggle> _toggle;
  Ref<Image> _checkmark;
};

class InputTextElement : public BaseElement {
 public:
  virtual std::string GetText() const { return _inputField->Value(); }
  virtual void SetText(const std::string& text) { _inputField->SetValue(text); }
  vexmo::InputField& InputField() const { return *_inputField; }
  void SetAlignment(Align alignment) { _inputField->TextComponent().Align = alignment; }

  void ApplyTheme() override;

  static constexpr auto Fields() { return ExtendFields<BaseElement>(Field("field", &InputTextElement::_inputField)); }

 protected:
  // The placeholder is the same, paler.
  void WriteInput(const std::string& font, std::optional<float> size, const vexmo::Colour& colour);

 private:
  Ref<vexmo::InputField> _inputField;
};

}  // namespace vexmo::privacy
