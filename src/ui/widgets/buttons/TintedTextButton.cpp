/*
 * Puts a label's text into capitals as the format type asks, in place.
 */
#include "ui/widgets/buttons/TintedTextButton.h"

#include "engine/core/Culture.h"
#include "engine/core/Strings.h"

namespace vexmo::ui {

void TintedTextButton::SetText(const std::string& text) {
  _text->Content = text;
  FormatText();
}

void TintedTextButton::FormatText() {
  std::string& text = _text->Content;
  if (_formatType == OverrideLocalisationFormattingType::CapitalAll) text = Culture::UpperCase(text);
  if (_formatType == OverrideLocalisationFormattingType::CapitalFirst) {
    // Its size in bytes tells where the rest begins, even if the letter takes several: "éCLAIR" is
    // cut after two bytes and becomes "Éclair".
    const std::string first(Utf16Prefix(text, 1));
    text = Culture::UpperCase(first) + Culture::LowerCase(text.substr(first.size()));
  }
}

const Register<TintedTextButton> registered;

}  // namespace vexmo::ui
