#pragma once

#include "engine/canvas/Text.h"
#include "privacy/elements/BaseElement.h"

namespace vexmo::privacy {

class TextElement : public BaseElement {
 public:
  std::string GetText() const { return _textField ? _textField->Content : ""; }
  virtual void SetText(const std::string& text) {
    if (_textField) _textField->Content = text;
  }
  void SetTextColor(const vexmo::Colour& colour) {
    if (_textField) _textField->SetColour(colour);
  }

  void ApplyTheme() override;

  static constexpr auto Fields() { return ExtendFields<BaseElement>(Optional("text", &TextElement::_textField)); }

 protected:
  void Write(const std::string& font, float size, const vexmo::Colour& colour);
  void WriteTitle(float size, const vexmo::Colour& colour) { Write(Theme().TitleFont, size, colour); }

 private:
  Ref<Text> _textField;
};

class TitleElement : public TextElement {
 public:
  void ApplyTheme() override;
};

}  // namespace vexmo::privacy
