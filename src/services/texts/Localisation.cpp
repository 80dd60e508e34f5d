#include "services/texts/Localisation.h"

#include <map>
#include <set>

#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"

namespace vexmo::services {

namespace {
using Terms = std::map<std::string, std::string, std::less<>>;

std::filesystem::path Folder() { return Folders::Assets() / "texts"; }

Terms Read(const std::string& language) {
  Terms terms;
  if (!Localisation::HasLanguage(language)) return terms;
  std::set<std::filesystem::path> folders{Folder()};
  for (const auto& entry : std::filesystem::directory_iterator(Folder()))
    if (entry.is_directory()) folders.insert(entry);
  for (const auto& folder : folders)
    if (const auto file = folder / (language + ".json"); std::filesystem::exists(file)) {
      Terms more;
      FromJson(ParseJson(Files::Read(file), file.string()), more);
      terms.merge(more);
    }
  return terms;
}

struct Table {
  std::string language{Localisation::Fallback};
  Terms terms = Read(language);
  Terms fallback = terms;
  std::set<std::string, std::less<>> reported;
  Event<> languageChanged;
};

Table& Current() { return ProcessWide<Table>(); }

const std::string* Find(const Terms& terms, std::string_view term) {
  const auto found = terms.find(term);
  return found == terms.end() ? nullptr : &found->second;
}
}  // namespace

bool Localisation::HasLanguage(const std::string& language) {
  return language.find('/') == language.npos && std::filesystem::exists(Folder() / (language + ".json"));
}

const std::string& Localisation::CurrentLanguage() { return Current().language; }
Event<>& Localisation::LanguageChanged() { return Current().languageChanged; }

void Localisation::SetCurrentLanguage(const std::string& language) {
  if (language == Current().language) return;
  Current().terms = Read(language);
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
