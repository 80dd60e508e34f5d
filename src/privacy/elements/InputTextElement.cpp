#include "privacy/elements/InputTextElement.h"

namespace vexmo::privacy {

void InputTextElement::WriteInput(const std::string& font, std::optional<float> size, const vexmo::Colour& colour) {
  const auto write = [&](Text& text, const vexmo::Colour& own) {
    text.Font = font;
    if (size) text.FontSize = *size;
    text.SetColour(own);
  };
  write(_inputField->TextComponent(), colour);
  if (auto* placeholder = dynamic_cast<Text*>(_inputField->Placeholder().Get()))
    write(*placeholder, colour.WithAlpha(0.7f));
}

void InputTextElement::ApplyTheme() {
  WriteInput(Theme().BodyFont, Theme().BodyFontSize, Theme().TextForegroundColor);
  SetBackgroundColor(Theme().TextBackgroundColor);
}

const Register<InputTextElement> registered;

}  // namespace vexmo::privacy
