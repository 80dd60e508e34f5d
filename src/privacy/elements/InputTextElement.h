#pragma once

#include "engine/canvas/InputField.h"
#include "privacy/elements/BaseElement.h"

namespace vexmo::privacy {

class InputTextElement : public BaseElement {
 public:
  std::string GetText() const { return _inputField->Value(); }
  void SetText(const std::string& text) { _inputField->SetValue(text); }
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
