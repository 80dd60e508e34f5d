#include "services/texts/Localisation.h"

#include <map>
#include <set>

#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/data/Fields.h"
#include "engine/objects/AssetFiles.h"

namespace vexmo::services {

namespace {
using Terms = std::map<std::string, std::string, std::less<>>;

struct Table {
  AssetFiles files{"texts"};
  std::string language{Localisation::Fallback};
  Terms terms = Read(language);
  Terms fallback = terms;
  std::set<std::string, std::less<>> reported;
  Event<> languageChanged;

  Terms Read(const std::string& name) const {
    Terms read;
    if (files.Has(name)) FromJson(files.Read(name), read);
    return read;
  }
};

Table& Current() { return ProcessWide<Table>(); }

const std::string* Find(const Terms& terms, std::string_view term) {
  const auto found = terms.find(term);
  return found == terms.end() ? nullptr : &found->second;
}
}  // namespace

bool Localisation::HasLanguage(const std::string& language) { return Current().files.Has(language); }
const std::string& Localisation::CurrentLanguage() { return Current().language; }
Event<>& Localisation::LanguageChanged() { return Current().languageChanged; }

void Localisation::SetCurrentLanguage(const std::string& language) {
  if (language == Current().language) return;
  Current().terms = Current().Read(language);
  Current().language = language;
  Current().reported.clear();
  Current().languageChanged();
}

std::string Localisation::Text(std::string_view term) {
  if (const std::string* text = Find(Current().terms, term)) return *text;
  if (Current().reported.emplace(term).second) Log::Warning("{} has no text for {}", CurrentLanguage(), term);
  if (const std::string* text = Find(Current().fallback, term)) return *text;
  return fmt::format("{} {}-->", MissingMark, term);
}

bool Localisation::HasText(std::string_view term) {
  return Find(Current().terms, term) || Find(Current().fallback, term);
}

}  // namespace vexmo::services
