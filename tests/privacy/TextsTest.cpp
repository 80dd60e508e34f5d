/*
 * Checks how texts are converted, validated, looked up by language and shown, mostly with tables
 * of inputs and expected results. Localisation has one current table for the whole program, so a
 * test that looks texts up sets its language first. A LocalisedString finds its text there by Key
 * and writes it to the Text on the same object.
 */
#include <gmock/gmock.h>

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/objects/GameObject.h"
#include "privacy/consent/VersionConfig.h"
#include "privacy/hub/ZephCenterEventArgs.h"
#include "privacy/texts/Localisation.h"
#include "privacy/texts/LocalisedString.h"
#include "privacy/texts/StringExtension.h"

namespace vexmo::privacy {
namespace {

TEST(PrivacyTexts, HtmlBecomesMarkup) {
  // A closing paragraph becomes a line break and list items get a bullet. Headings keep their tag
  // but lose its attributes, and a tag that is cut off stays as it is.
  const std::pair<const char*, const char*> cases[] = {
      {R"(<p style="x">Hi &amp; bye</p>)", "Hi & bye\r\n"},
      {"<ol><li class=a>One</li></ol>", "• One"},
      {"<strong>Now</strong> &ndash; &gt;", "<color=#000000>Now</color> - >"},
      {R"(<h1 id="a">Top</h1><p)", "<h1>Top</h1><p"}};
  for (const auto& [html, markup] : cases) EXPECT_EQ(StringExtension::ConvertHtmlTags(html), markup);
}

TEST(PrivacyTexts, AddressesAreChecked) {
  for (const char* good : {"ada@host.org", "a.b+c@mail.host.museum", "x@a-b.co"})
    EXPECT_TRUE(StringExtension::IsValidEmail(good)) << good;
  for (const char* bad : {"", "ada", "ada@host", "@host.org", "a b@host.org", "ada@host.o", "a@b@host.org", "ada@.org"})
    EXPECT_FALSE(StringExtension::IsValidEmail(bad)) << bad;
  // Everything matches up to the final "!", so a check that recursed or backtracked for each
  // letter could run out of stack or time.
  EXPECT_FALSE(StringExtension::IsValidEmail("ada@host." + std::string(100000, 'a') + "!"));

  EXPECT_TRUE(StringExtension::IsValidUri("HTTPS://vexmo.example/a?b"));
  for (const char* bad : {"vexmo.example", "https://", "file:///etc/passwd", "https://a b"})
    EXPECT_FALSE(StringExtension::IsValidUri(bad)) << bad;
  EXPECT_EQ(StringExtension::Escape("a b&c"), "a%20b%26c");
}

TEST(PrivacyTexts, EventsHavePlainNames) {
  const ZephCenterEventArgs terms("Terms & Conditions", ZephCenterEventType::ToggleOff);
  // The name is put in lower case, "&" becomes "and" and spaces become underscores. Switching off
  // has the value close.
  EXPECT_EQ(terms.ToString(), "Screen: zeph_center - Element: terms_and_conditions - Value: close - Type: ToggleOff");
  const ZephCenterEventArgs search("Lost Coins", ZephCenterEventType::Search);
  // For a search the text typed becomes the value, and the element is always "search".
  EXPECT_EQ(search.Element + " " + search.Value, "search lost_coins");
}

TEST(PrivacyTexts, CulturesLeadToLanguages) {
  const std::pair<const char*, Language> cases[] = {{"nb-NO", Language::NO},
                                                    {"pt-PT", Language::EN_US},
                                                    {"sv-SE", Language::SV},
                                                    {"pt-BR", Language::PT_BR},
                                                    {"xx", Language::EN_US}};
  for (const auto& [culture, language] : cases) EXPECT_EQ(CultureName::GetLanguage(culture), language) << culture;
  // A bare "PT" means Brazilian Portuguese here, although the culture "pt-PT" leads to English.
  EXPECT_EQ(Localisation::ToLanguage("PT"), Language::PT_BR);
}

TEST(PrivacyTexts, EveryLanguageHasEveryText) {
  Localisation::SetLanguage(Language::EN_US);
  // A copy, because the table changes with each SetLanguage below.
  const Localisation::Table english = Localisation::GetLookupDictionary();
  EXPECT_GT(english.size(), 20);
  // English mustn't lie in this range, as each title has to differ from the English one.
  for (int i = 1; i < 15; ++i) {
    Localisation::SetLanguage(static_cast<Language>(i));
    for (const auto& [key, text] : english) EXPECT_TRUE(Localisation::ContainsKey(key)) << key << " " << i;
    EXPECT_NE(Localisation::GetString("terms_title"), english.at("terms_title")) << i;
  }
}

TEST(PrivacyTexts, ATableIsReadAsItsTranslatorsWriteIt) {
  // The files written below go to a folder under Data, so the game's own texts stay untouched.
  Folders::UseAssets(Folders::Data() / "assets");
  const auto folder = Folders::Assets() / Localisation::DefaultLocalisationFolder;
  Files::Write(folder / "de.xml", R"(<?xml version="1.0"?>
<texts><t name="ok">Gut{BR}so\n&lt;</t><t name="ok">Nein</t><t>?</t><t name="NATIVE_KEY:a">A</t>
<t name="signs">\u00e9\x41\.\u</t><t name="blank"/></texts>)");
  auto& blank = GameObject::Make("Text").AddComponent<Text>().Object().AddComponent<LocalisedString>();
  blank.Key = "blank";
  // Registered before the language is set, so the change reaches the component though its Start
  // isn't called.
  Localisation::RegisterForUpdates(blank);
  Localisation::SetLanguage(Language::DE);
  // An entry without text makes the component show its key in capitals.
  EXPECT_EQ(blank.GetText(), "BLANK");
  EXPECT_EQ(Localisation::GetString("signs"), "éA.u");
  EXPECT_EQ(Localisation::GetString("ok"), "Gut\nso\n<");
  EXPECT_EQ(Localisation::GetNativeString("a"), "A");
  EXPECT_EQ(Localisation::GetNativeLookupDictionary().size(), 1);
  // The second key is used when the first has no entry.
  EXPECT_EQ(Localisation::GetString("other", "ok"), "Gut\nso\n<");

  Files::Write(folder / "fr.xml", "<texts><t name='ok'>");
  Localisation::SetLanguage(Language::FR);  // the last good one stays
  EXPECT_EQ(Localisation::GetString("ok"), "Gut\nso\n<");
  EXPECT_EQ(Localisation::GetString("missing"), "missing");
}

TEST(PrivacyTexts, ATextFollowsTheLanguage) {
  Localisation::SetLanguage(Language::EN_US);
  GameObject& object = GameObject::Make("Text");
  Text& text = object.AddComponent<Text>();
  auto& localised = object.AddComponent<LocalisedString>();
  localised.Key = "loading";
  // Called by hand, as no frame runs here. From then on a change of language alone renews the
  // content.
  localised.Start();
  EXPECT_EQ(text.Content, "LOADING");
  Localisation::SetLanguage(Language::EL);
  EXPECT_EQ(text.Content, "Φόρτωση");
  // The input holds a backslash and an n, which become one line break, and the ">" is dropped.
  localised.SetText("a\\nb>");
  EXPECT_EQ(localised.GetText(), "a\nb");
}

TEST(PrivacyTexts, VersionsBeginATextOrAreRefused) {
  // Reading stops at the first character that doesn't fit, and after four parts at most. At least
  // two are needed, so "14" is refused below.
  EXPECT_EQ(VersionConfig{"14.4 beta"}.ToString(), "14.4");
  EXPECT_EQ(VersionConfig{"1.2.3.4.5"}.ToString(), "1.2.3.4");
  // Parts are compared as numbers: 9 is less than 14, though as text "9.10" would come after
  // "14.4".
  EXPECT_LT(VersionConfig{"9.10"}, VersionConfig{"14.4"});
  EXPECT_GT(VersionConfig{"14.5"}, Version(14, 4));
  for (const char* bad : {"", "x", "14", "v1.2"}) EXPECT_THROW(VersionConfig{bad}.GetVersion(), std::invalid_argument);
}

}  // namespace
}  // namespace vexmo::privacy
