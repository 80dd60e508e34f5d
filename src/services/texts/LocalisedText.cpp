/*
 * Writes the translated term into the object's Text, when enabled, when given a new term and at
 * each change of language.
 */
#include "services/texts/LocalisedText.h"

#include "services/texts/Localisation.h"

namespace vexmo::services {

void LocalisedText::SetTerm(std::string term) {
  _term = std::move(term);
  Show();
}

void LocalisedText::OnEnable() {
  // Removed first, so that enabling again doesn't leave two subscriptions.
  Localisation::LanguageChanged().Remove({this, &LocalisedText::Show});
  Localisation::LanguageChanged().Add({this, &LocalisedText::Show});
  Show();
}

void LocalisedText::Show() {
  if (_term.empty()) return;  // added by code, which has yet to say
  if (auto* text = GetComponent<Text>()) text->Content = Localisation::Text(_term);
}

const Register<LocalisedText> registered;

}  // namespace vexmo::services
