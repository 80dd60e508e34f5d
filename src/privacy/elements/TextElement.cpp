#include "privacy/elements/TextElement.h"

namespace vexmo::privacy {

void TextElement::Write(const std::string& font, float size, const vexmo::Colour& colour) {
  if (!_textField) return;
  _textField->Font = font;
  _textField->FontSize = size;
  _textField->SetColour(colour);
}

void TextElement::ApplyTheme() {
  Write(Theme().BodyFont, Theme().BodyFontSize, Theme().TextForegroundColor);
  SetBackgroundColor(Theme().TextBackgroundColor);
}

void TitleElement::ApplyTheme() {
  WriteTitle(Theme().TitleFontSize, Theme().TitleForegroundColor);
  SetBackgroundColor(Theme().TitleBackgroundColor);
}

const Register<TextElement, TitleElement> registered;

}  // namespace vexmo::privacy
