/*
 * Keeps the texts of the current language and of the fallback in one process-wide table, and
 * answers each term from the first, then the second, then with a visible mark.
 */
#include "services/texts/Localisation.h"

#include <set>

#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "services/texts/TermTable.h"

namespace vexmo::services {

namespace {
struct Table {
  std::string language{Localisation::Fallback};
  TermTable terms = ReadTerms(language);
  // A copy is enough, as the language starts out as the fallback; the order of these members
  // matters, since each is made from the one before.
  TermTable fallback = terms;
  std::set<std::string, std::less<>> reported;
  Event<> languageChanged;
};

Table& Current() { return ProcessWide<Table>(); }

const std::string* Find(const TermTable& terms, std::string_view term) {
  const auto found = terms.find(term);
  return found == terms.end() ? nullptr : &found->second;
}
}  // namespace

// Must not touch the table: ReadTerms calls this while the table is being built. A slash is
// refused, so a name can't lead to another folder.
bool Localisation::HasLanguage(const std::string& language) {
  return language.find('/') == language.npos && std::filesystem::exists(TextFolder() / (language + ".json"));
}

const std::string& Localisation::CurrentLanguage() { return Current().language; }
Event<>& Localisation::LanguageChanged() { return Current().languageChanged; }

void Localisation::SetCurrentLanguage(const std::string& language) {
  if (language == Current().language) return;
  Current().terms = ReadTerms(language);
  Current().language = language;
  Current().reported.clear();
  // Comes last, so that listeners already read the new texts.
  Current().languageChanged();
}

std::string Localisation::Text(std::string_view term) {
  if (const std::string* text = Find(Current().terms, term)) return *text;
  // Warns once per term until the language changes.
  if (Current().reported.emplace(term).second) Log::Warning("{} has no text for {}", CurrentLanguage(), term);
  if (const std::string* text = Find(Current().fallback, term)) return *text;
  return fmt::format("{} {}-->", MissingMark, term);
}

bool Localisation::HasText(std::string_view term) {
  return Find(Current().terms, term) || Find(Current().fallback, term);
}

}  // namespace vexmo::services
