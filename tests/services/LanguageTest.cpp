/*
 * Checks how the game settles on a locale and what it does with it. The account's locale is asked
 * first, then the stored preference, and the device last, where locale, language and time zone are
 * weighed together. The fixture puts a fake account and a fake phone in place; the tests change
 * their public fields and ask VXLanguageHelper again, so no restart is needed between two cases.
 */
#include <gtest/gtest.h>

#include "engine/core/Culture.h"
#include "engine/core/TimeZone.h"
#include "engine/data/Preferences.h"
#include "platform/CrashReporter.h"
#include "platform/Device.h"
#include "services/language/VXLanguageHelper.h"
#include "services/seams/Account.h"
#include "services/texts/Localisation.h"

namespace vexmo::services {
namespace {

using enum VXLanguageHelper::VXLanguage;

// One string plays both kinds of account: empty means there is no local user data, anything else
// is the locale that the account reports.
struct Player : Account {
  std::string locale;
  Event<> unused;
  bool HasLocalUserData() const override { return !locale.empty(); }
  std::string GetLocale() const override { return locale; }
  Event<>& OnLoginSuccess() override { return unused; }
  Event<>& OnLogoutCompleted() override { return unused; }
};

struct Phone : platform::Device {
  std::string locale = "xx", language = "Klingon";
  std::string Locale() override { return locale; }
  std::string Language() override { return language; }
  std::string Id() override { return ""; }
  std::string Model() override { return ""; }
  std::string OperatingSystem() override { return ""; }
  Promise<std::string> AdvertisingId() override { return Promise<std::string>(); }
  std::string AppVersion() override { return ""; }
  bool IsDebugBuild() override { return true; }
  bool IsOnline() override { return true; }
  int64_t AllocatedMemory() override { return 0; }
};

class Language : public testing::Test {
 protected:
  Language() {
    auto owned = std::make_unique<Player>();
    // Taken before the move, because the seam owns the object afterwards and the tests still need
    // to change its locale.
    player = owned.get();
    Seam<Account>::Fill(std::move(owned));
    TimeZone::Use("Australia/Brisbane");
  }
  Phone& phone = platform::Device::Use<Phone>();
  Player* player;
};

TEST_F(Language, ComesFromTheDeviceAtFirst) {
  // Device locale, device language, time zone, expected locale. An empty locale leaves the choice
  // to the others: Danish gives da_DK wherever the phone is, while English is split by zone, New
  // York to en_US and the Azores to en_GB. A locale that is there outweighs the zone, so en_IE in
  // New York stays en_GB.
  const std::tuple<const char*, const char*, const char*, const char*> cases[] = {
      {"sv_SE", "English", "Australia/Brisbane", "sv_SE"}, {"en_CA", "English", "Australia/Brisbane", "en_US"},
      {"en_AU", "English", "Australia/Brisbane", "en_GB"}, {"es_MX", "Spanish", "Australia/Brisbane", "en_US"},
      {"ms_MY", "Malay", "Australia/Brisbane", "en_GB"},   {"", "English", "America/New_York", "en_US"},
      {"", "English", "Atlantic/Azores", "en_GB"},         {"", "Danish", "Australia/Brisbane", "da_DK"},
      {"de_AT", "German", "Australia/Brisbane", "de_DE"},  {"en_IE", "English", "America/New_York", "en_GB"},
  };
  for (const auto& [locale, language, zone, expected] : cases) {
    phone.locale = locale;
    phone.language = language;
    TimeZone::Use(zone);
    EXPECT_EQ(VXLanguageHelper::GetCurrentLocale(), expected) << locale << " " << language << " " << zone;
  }
}

TEST_F(Language, IsKeptByTheAccountElseByAPreference) {
  VXLanguageHelper::SetLocale(Swedish);
  EXPECT_EQ(Preferences::GetText("CurrentLocale"), "sv_SE");
  EXPECT_EQ(Culture::Name(), "sv-SE");
  EXPECT_EQ(Localisation::CurrentLanguage(), "Swedish");
  VXLanguageHelper::SetLocale(Arabic);
  EXPECT_EQ(VXLanguageHelper::GetCurrentLocale(), "sv_SE") << "a language without texts is refused";
  player->locale = "th_TH";
  VXLanguageHelper::SetLocale(Danish);
  // With a locale in the account the preference is left as it was, at sv_SE. The fake account
  // cannot take the new locale, so Danish below shows that the choice counts without being read
  // back from there.
  EXPECT_EQ(Preferences::GetText("CurrentLocale"), "sv_SE");
  EXPECT_EQ(VXLanguageHelper::GetCurrentLanguage(), Danish);
}

TEST_F(Language, AsksTheAccountBeforeThePreference) {
  Preferences::SetText("CurrentLocale", "sv_SE");
  EXPECT_EQ(VXLanguageHelper::GetCurrentLocale(), "sv_SE");
  player->locale = "th_TH";
  // The preference still holds sv_SE here. An account locale that cannot be used leads to en_GB
  // and not on to the next source.
  EXPECT_EQ(VXLanguageHelper::GetCurrentLocale(), "en_GB") << "no other source is asked";
  player->locale = "fi_FI";
  VXLanguageHelper::SetDefaultLocale();
  EXPECT_EQ(Localisation::CurrentLanguage(), "Finnish");
}

TEST_F(Language, IsNamedExactly) {
  EXPECT_FALSE(VXLanguageHelper::IsValidLocale("SV_SE"));
  EXPECT_FALSE(VXLanguageHelper::IsValidLocale("sv-SE"));
  EXPECT_FALSE(VXLanguageHelper::IsValidLocale(""));
  EXPECT_FALSE(VXLanguageHelper::IsValidLocale("th_TH"));
  // Thai is known as a language although its locale was refused just above, so a successful
  // conversion does not mean that the locale may be chosen. Case counts here too: sv_se gives
  // None.
  EXPECT_EQ(VXLanguageHelper::LocaleToVXLanguage("th_TH"), Thai);
  EXPECT_EQ(VXLanguageHelper::LocaleToVXLanguage("sv_se"), None);
  EXPECT_EQ(VXLanguageHelper::LanguageToLocale(None), "");
  EXPECT_EQ(ToZephCenterLanguage(Norwegian), ZephCenterLanguage::NO);
  EXPECT_EQ(ToZephCenterLanguage(British), ZephCenterLanguage::EN_US);
}

}  // namespace
}  // namespace vexmo::services
