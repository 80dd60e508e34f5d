/*
 * Checks the game's text tables and the ways of asking for a text. The first tests walk through
 * the real files, with British.json as the measure for the other languages in its folder, and
 * through the source code for terms spelled out there. The others check the accessors and that a
 * label follows the language. A new table folder is covered without any change here.
 */
#include <gtest/gtest.h>

#include "engine/canvas/Text.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "services/texts/LocalisedText.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::services {
namespace {

using Translations = std::map<std::string, std::string>;

using std::filesystem::path;

Translations Read(const path& file) { return FromText<Translations>(Files::Read(file)); }

// A folder counts as a table when it holds British.json; one without it is not compared at all.
std::vector<path> TableFolders() {
  std::vector<path> folders;
  for (const path& file : std::filesystem::recursive_directory_iterator(Folders::Assets() / "texts"))
    if (file.filename() == "British.json") folders.push_back(file.parent_path());
  return folders;
}

// What callers fill in, and markup. "%s" is numbered by its place, so these keep their order; {0} may stand anywhere.
std::vector<std::string> PlaceholdersOf(std::string_view text) {
  // For "%s <b>{1} {0}" this gives %s, <b, {0, {1: the first two in the order of the text, the
  // numbered ones sorted. A translation may therefore swap {0} and {1}, but not %s and %d.
  std::vector<std::string> ordered, numbered;
  for (; !text.empty(); text.remove_prefix(1)) {
    if (text.starts_with("%s") || text.starts_with("%d")) ordered.emplace_back(text.substr(0, 2));
    // The closing bracket is left out. If it is missing, find gives npos and the whole rest of the
    // text is taken, so an unclosed tag makes the comparison stricter, not looser.
    if (text[0] == '<') ordered.emplace_back(text.substr(0, text.find('>')));
    if (text[0] == '{') numbered.emplace_back(text.substr(0, text.find('}')));
  }
  std::sort(numbered.begin(), numbered.end());
  ordered.insert(ordered.end(), numbered.begin(), numbered.end());
  return ordered;
}

TEST(Texts, AreCompleteInEveryLanguage) {
  std::vector<path> languages;
  for (const path& file : std::filesystem::directory_iterator(Folders::Assets() / "texts"))
    if (file.extension() == ".json") languages.push_back(file.filename());
  // Counted by hand, so a new language has to be added to this number. It also keeps the loops
  // below from passing on an empty folder.
  EXPECT_EQ(languages.size(), 12u);
  for (const path& folder : TableFolders()) {
    const Translations english = Read(folder / "British.json");
    for (const path& language : languages) {
      const path file = folder / language;
      Translations texts = Read(file);
      for (const auto& [term, text] : english) {
        // Asking with [] adds an empty entry for a term that is missing. After the loop the map
        // holds at least every English term, so a different size below can only mean terms that
        // English lacks.
        EXPECT_FALSE(texts[term].empty()) << file << " lacks " << term;
        EXPECT_EQ(PlaceholdersOf(texts[term]), PlaceholdersOf(text)) << file << " " << term;
      }
      EXPECT_EQ(texts.size(), english.size()) << file << " has terms that English lacks";
    }
  }
}

TEST(Texts, OfEveryFeatureAreShownAsWritten) {
  for (const path& folder : TableFolders())
    for (const auto& [term, text] : Read(folder / "British.json"))
      EXPECT_EQ(Localisation::Text(term), text) << "another table than " << folder << " has " << term;
}

TEST(Texts, ExistForEveryTermThatCodeSpellsOut) {
  constexpr std::string_view call = "Localisation::Text(\"";
  for (const path& file : std::filesystem::recursive_directory_iterator(Folders::Assets() / "../src")) {
    if (file.extension() != ".cpp") continue;
    const std::string code = Files::Read(file);
    // The position moves past the call before the next search, so the same place is not found
    // twice.
    for (size_t at = code.find(call); at != code.npos; at = code.find(call, at)) {
      at += call.size();
      const size_t end = code.find('"', at);
      const std::string term = code.substr(at, end - at);
      // Only a literal that is the whole argument is checked. In a call such as Text("day_" +
      // name) a space follows the quote, and the term is not known until the game runs.
      EXPECT_TRUE(code[end + 1] != ')' || Localisation::HasText(term)) << file << " asks for " << term;
    }
  }
}

TEST(Texts, ExistForEveryAccessor) {
  for (const Term& term : {
// Terms.inc is a list of macro calls. Defined like this, each becomes one element of the list the
// loop runs over, so a new term is tested as soon as it is listed.
#define KEYED_TERM(name, key) Terms::name,
#define TERM(name) KEYED_TERM(name, )
#include "services/texts/Terms.inc"
       })
    EXPECT_TRUE(Localisation::HasText(term.Key())) << term.Key();
  // A hyphen cannot stand in a C++ name, so this key differs from its accessor.
  EXPECT_EQ(Terms::save_anyway.Key(), "save-anyway");
}

TEST(Texts, FollowTheLanguage) {
  std::vector<std::string> lines;
  Log::SetHandler([&lines](LogLevel, std::string_view line) { lines.emplace_back(line); });
  GameObject& label = GameObject::Make("Label");
  Text& text = label.AddComponent<Text>();
  label.AddComponent<LocalisedText>().SetTerm("GENERAL_YES");
  EXPECT_EQ(text.Content, "Yes");
  Localisation::SetCurrentLanguage("Swedish");
  // Nobody touched the label in between; it has to notice the new language itself.
  EXPECT_EQ(text.Content, "Ja");
  EXPECT_EQ(Terms::GENERAL_YES(), "Ja");
  EXPECT_TRUE(lines.empty());
  EXPECT_EQ(Localisation::Text("no_such_term"), "<!-Missing no_such_term-->");
  Localisation::Text("no_such_term");
  // The term was asked for twice and is logged once.
  EXPECT_EQ(lines, std::vector<std::string>{"Swedish has no text for no_such_term"});
}

}  // namespace
}  // namespace vexmo::services
