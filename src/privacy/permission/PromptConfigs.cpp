/*
 * Turns the configured colours and texts into values that can be shown, with a fallback at each
 * step. Colours are stored as text and parsed on request; texts are searched by language, then
 * taken from the built-in localisation.
 */
#include "privacy/permission/PromptConfigs.h"

#include "privacy/texts/Localisation.h"
#include "privacy/texts/ZephLogger.h"

namespace vexmo::privacy {

namespace {
// Keeps at most the first seven characters of the colour's text; anything after them is dropped.
std::string CodeOf(const Colour& colour) { return ColourText(colour).substr(0, 7); }
Colour ColourOf(const std::string& code) { return ParseColour(code).value_or(Colour{0.5f, 0.5f, 0.5f}); }
}  // namespace

ColorConfig::ColorConfig(const Colour& usual) : color(CodeOf(usual)) {}
Colour ColorConfig::GetColor() const { return ColourOf(color); }

// The base takes the text's colour; the background is a second code beside it.
ButtonConfig::ButtonConfig()
    : TextConfig(ui::ZephPalette::DarkBlue), backgroundColor(CodeOf(ui::ZephPalette::LightBlue)) {}
Colour ButtonConfig::GetBackgroundColor() const { return ColourOf(backgroundColor); }

std::string TextConfig::GetText(Language language, Language fallback, std::string_view key) const {
  std::string text, fallbackText;
  for (const LocalisationConfig& entry : localisation) {
    const Language own = CultureName::GetLanguage(entry.language);
    if (own == language) {
      // The first entry in the wanted language ends the search, while fallback entries are just
      // remembered on the way. If the list holds EN_US alone and another language is wanted with
      // EN_US as fallback, the loop runs out, a warning is logged and the EN_US value is returned.
      text = entry.value;
      break;
    }
    if (own == fallback) fallbackText = entry.value;
  }
  if (text.empty()) {
    ZephLogger::LogWarning(
        fmt::format("Localisation for {} not found. Falling back to {}", NameOf(language), NameOf(fallback)),
        "TextConfig");
    text = fallbackText;
  }
  // An empty key skips this step. If nothing is found at all, the caller gets an empty string and
  // an error is logged.
  if (text.empty() && !key.empty()) {
    ZephLogger::LogWarning(
        fmt::format("Localisation for {} not found. Falling back to built-in localisation with key: {}",
                    NameOf(fallback), key),
        "TextConfig");
    text = Localisation::GetString(key);
  }
  if (text.empty()) ZephLogger::LogError("All localisation fallbacks failed!", "TextConfig");
  return text;
}

std::string MultipleParagraphsConfig::GetParagraphText(size_t index, Language language, Language fallback,
                                                       std::string_view key) const {
  // A missing paragraph goes straight to the built-in text, without GetText's warnings.
  return HasParagraph(index) ? paragraphs[index].GetText(language, fallback, key) : Localisation::GetString(key);
}

}  // namespace vexmo::privacy
