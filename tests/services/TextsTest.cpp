#include <gtest/gtest.h>

#include "engine/canvas/Text.h"
#include "engine/core/Log.h"
#include "engine/objects/AssetFiles.h"
#include "services/texts/LocalisedText.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::services {
namespace {

using Terms = std::map<std::string, std::string>;

Terms Read(const std::string& language) { return FromText<Terms>(JsonText(AssetFiles("texts").Read(language))); }

// What callers fill in, and markup. "%s" is numbered by its place, so these keep their order; {0} may stand anywhere.
std::vector<std::string> PlaceholdersOf(std::string_view text) {
  std::vector<std::string> ordered, numbered;
  for (; !text.empty(); text.remove_prefix(1)) {
    if (text.starts_with("%s") || text.starts_with("%d")) ordered.emplace_back(text.substr(0, 2));
    if (text[0] == '<') ordered.emplace_back(text.substr(0, text.find('>')));
    if (text[0] == '{') numbered.emplace_back(text.substr(0, text.find('}')));
  }
  std::sort(numbered.begin(), numbered.end());
  ordered.insert(ordered.end(), numbered.begin(), numbered.end());
  return ordered;
}

TEST(Texts, AreCompleteInEveryLanguage) {
  const auto languages = AssetFiles("texts").Names();
  EXPECT_EQ(languages.size(), 12u);
  const Terms english = Read("British");
  for (const std::string& language : languages) {
    Terms texts = Read(language);
    for (const auto& [term, text] : english) {
      EXPECT_FALSE(texts[term].empty()) << language << " lacks " << term;
      EXPECT_EQ(PlaceholdersOf(texts[term]), PlaceholdersOf(text)) << language << " " << term;
    }
    EXPECT_EQ(texts.size(), english.size()) << language << " has terms that English lacks";
  }
}

TEST(Texts, ExistForEveryAccessor) {
  for (const Term& term : {
#define KEYED_TERM(name, key) ScriptLocalization::name,
#define TERM(name) KEYED_TERM(name, )
#include "services/texts/Terms.inc"
       })
    EXPECT_TRUE(Localisation::HasText(term.Key())) << term.Key();
  EXPECT_EQ(ScriptLocalization::save_anyway.Key(), "save-anyway");
}

TEST(Texts, FollowTheLanguage) {
  std::vector<std::string> lines;
  Log::SetHandler([&lines](LogLevel, std::string_view line) { lines.emplace_back(line); });
  GameObject& label = GameObject::Make("Label");
  Text& text = label.AddComponent<Text>();
  label.AddComponent<LocalisedText>().SetTerm("GENERAL_YES");
  EXPECT_EQ(text.Content, "Yes");
  Localisation::SetCurrentLanguage("Swedish");
  EXPECT_EQ(text.Content, "Ja");
  EXPECT_EQ(ScriptLocalization::GENERAL_YES(), "Ja");
  EXPECT_TRUE(lines.empty());
  EXPECT_EQ(Localisation::Text("no_such_term"), "<!-Missing no_such_term-->");
  Localisation::Text("no_such_term");
  EXPECT_EQ(lines, std::vector<std::string>{"Swedish has no text for no_such_term"});
}

}  // namespace
}  // namespace vexmo::services
