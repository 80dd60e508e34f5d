/*
 * Fills a text component from its key at the start, on enabling and, once registered, at each
 * change of language, when Localisation calls SetText directly. Every path ends in SetText, which
 * cleans the text and applies the capitals.
 */
#include "privacy/texts/LocalisedString.h"

#include "engine/core/Strings.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

void LocalisedString::Start() {
  Localisation::RegisterForUpdates(*this);
  UpdateText();
}

void LocalisedString::UpdateText() { SetText(Localisation::GetString(Key)); }

void LocalisedString::SetText(const std::string& text) {
  Text* const shown = Shown();
  // Without a text component there is nothing to fill, and GetText answers with an empty string.
  if (!shown) return;
  const std::string clean = Replace(Replace(text, "\\n", "\n"), ">", "");
  // Greek capitals drop their accents, which a plain conversion doesn't know.
  const bool isUpperCase = _caps && Localisation::GetCurrentLanguage() != Language::EL;
  shown->Content = isUpperCase ? UpperCase(clean) : clean;
}

std::string LocalisedString::GetText() const { return Shown() ? Shown()->Content : ""; }

const Register<LocalisedString> registered;

}  // namespace vexmo::privacy
