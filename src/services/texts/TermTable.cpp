/*
 * Merges a language's files from the main text folder and its direct subfolders into one table.
 */
#include "services/texts/TermTable.h"

#include <set>

#include "engine/data/Fields.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "services/texts/Localisation.h"

namespace vexmo::services {

std::filesystem::path TextFolder() { return Folders::Assets() / "texts"; }

TermTable ReadTerms(const std::string& language) {
  TermTable terms;
  if (!Localisation::HasLanguage(language)) return terms;
  // A set gives a fixed order, which directory_iterator doesn't promise, with the main folder
  // first.
  std::set<std::filesystem::path> folders{TextFolder()};
  for (const auto& entry : std::filesystem::directory_iterator(TextFolder()))
    if (entry.is_directory()) folders.insert(entry);
  for (const auto& folder : folders)
    if (const auto file = folder / (language + ".json"); std::filesystem::exists(file)) {
      TermTable more;
      FromJson(ParseJson(Files::Read(file), file.string()), more);
      // merge keeps a term that is already there, so on duplicates the earlier folder wins.
      terms.merge(more);
    }
  return terms;
}

}  // namespace vexmo::services
