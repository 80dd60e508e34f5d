/*
 * Picks the player's market and applies it to texts and dates. One constant table ties language,
 * name, locale and help language together, and the conversions are searches of it. Reading the
 * current locale tries the one applied last, then the account, the preference and the device, and
 * ends at en_GB; it applies nothing itself. Applying a language first checks that it has texts,
 * then changes the shared locale, the culture, the texts and the preference in that order.
 */
#include "services/language/VXLanguageHelper.h"

#include <array>

#include "engine/core/Culture.h"
#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/core/Strings.h"
#include "engine/core/TimeZone.h"
#include "engine/data/Preferences.h"
#include "platform/CrashReporter.h"
#include "platform/Device.h"
#include "services/seams/Account.h"
#include "services/texts/Localisation.h"

namespace vexmo::services {

using VXLanguage = VXLanguageHelper::VXLanguage;

namespace {
struct Market {
  VXLanguage language;
  std::string_view name;
  std::string_view locale;
  bool isOpen;  // its locale is valid and players may choose it
  // Stands for the rows that name none: British, American and the closed markets.
  ZephCenterLanguage helpLanguage = ZephCenterLanguage::EN_US;
};

// One row for each VXLanguage but None. Lookups take the first match, so language, name and locale
// must each stay unique. A closed market still converts both ways, ms_MY to Malay and back, but
// IsValidLocale refuses it.
constexpr std::array Markets = {
    Market{VXLanguage::Danish, "Danish", "da_DK", true, ZephCenterLanguage::DA},
    Market{VXLanguage::German, "German", "de_DE", true, ZephCenterLanguage::DE},
    Market{VXLanguage::French, "French", "fr_FR", true, ZephCenterLanguage::FR},
    Market{VXLanguage::British, "British", "en_GB", true},
    Market{VXLanguage::Italian, "Italian", "it_IT", true, ZephCenterLanguage::IT},
    Market{VXLanguage::Malay, "Malay", "ms_MY", false},
    Market{VXLanguage::Norwegian, "Norwegian", "nb_NO", true, ZephCenterLanguage::NO},
    Market{VXLanguage::Dutch, "Dutch", "nl_NL", true, ZephCenterLanguage::NL},
    Market{VXLanguage::Swedish, "Swedish", "sv_SE", true, ZephCenterLanguage::SV},
    Market{VXLanguage::American, "American", "en_US", true},
    Market{VXLanguage::Polish, "Polish", "pl_PL", true, ZephCenterLanguage::PL},
    Market{VXLanguage::Finnish, "Finnish", "fi_FI", true, ZephCenterLanguage::FI},
    Market{VXLanguage::Indonesian, "Indonesian", "id_ID", false},
    Market{VXLanguage::Thai, "Thai", "th_TH", false},
    Market{VXLanguage::Russian, "Russian", "ru_RU", true, ZephCenterLanguage::RU},
    Market{VXLanguage::Arabic, "Arabic", "ar_SA", false},
};

// Value is deduced from the member alone; type_identity_t keeps the argument out of it, so
// whatever converts to the member's type will do. The result points into the constant table, or is
// null.
template <class Value>
const Market* Find(Value Market::*member, const std::type_identity_t<Value>& value) {
  const auto found =
      std::find_if(Markets.begin(), Markets.end(), [&](const Market& each) { return each.*member == value; });
  return found == Markets.end() ? nullptr : &*found;
}

std::string NameOf(VXLanguage language) {
  if (language == VXLanguage::None) return "None";
  const Market* market = Find(&Market::language, language);
  return market ? std::string(market->name) : std::to_string(int(language));
}

struct Applied {
  std::string locale;
};

// The first source that isn't empty wins, even if its locale is not valid: an account with th_TH
// gives th_TH, and the preference is not asked.
std::string StoredOrDeviceLocale() {
  const auto* account = Seam<Account>::Get();
  if (std::string locale = account ? account->GetLocale() : ""; !locale.empty()) return locale;
  if (std::string locale = Preferences::GetText(VXLanguageHelper::FallbackLocaleKey); !locale.empty()) return locale;
  return VXLanguageHelper::LanguageToLocale(VXLanguageHelper::GetSystemLanguage());
}
}  // namespace

// The applied locale is empty until SetLocale succeeds, and an empty one is not valid, so the
// other sources decide until then. With nothing stored, a device set to th_TH gives Thai, then
// th_TH, which is closed, and so en_GB.
std::string VXLanguageHelper::GetCurrentLocale() {
  if (const auto& applied = ProcessWide<Applied>().locale; IsValidLocale(applied)) return applied;
  const std::string locale = StoredOrDeviceLocale();
  return IsValidLocale(locale) ? locale : "en_GB";
}

VXLanguage VXLanguageHelper::GetCurrentLanguage() { return LocaleToVXLanguage(GetCurrentLocale()); }

void VXLanguageHelper::SetDefaultLocale() { SetLocale(GetCurrentLanguage()); }
void VXLanguageHelper::SetLocale(std::string_view locale) { SetLocale(LocaleToVXLanguage(locale)); }

void VXLanguageHelper::SetLocale(VXLanguage language) {
  const std::string name = NameOf(language);
  // Refused before anything changes, so the previous language stays whole.
  if (!Localisation::HasLanguage(name))
    return Log::Error("VXLanguageHelper: Language: {} is not supported. Returning.", name);
  const std::string locale = LanguageToLocale(language);
  // Set before the texts change, so that a listener who asks for the current locale gets the new
  // one.
  ProcessWide<Applied>().locale = locale;
  Culture::Use(GetCultureInfo(locale));  // first: whoever hears of the new texts writes dates with them
  Localisation::SetCurrentLanguage(name);
  const auto* account = Seam<Account>::Get();
  // StoredOrDeviceLocale asks the account before this preference, which is written only while no
  // account record is stored.
  if (!account || !account->HasLocalUserData()) Preferences::SetText(FallbackLocaleKey, locale);
  platform::CrashReporter::Get().SetKey("Language", name);
}

bool VXLanguageHelper::IsValidLocale(std::string_view locale) {
  const Market* market = Find(&Market::locale, locale);
  return market && market->isOpen;
}

bool VXLanguageHelper::IsLanguageEnabled(VXLanguage language) {
  const Market* market = Find(&Market::language, language);
  return market && market->isOpen;
}

std::string VXLanguageHelper::LanguageToLocale(VXLanguage language) {
  if (const Market* market = Find(&Market::language, language)) return std::string(market->locale);
  Log::Warning("VXLanguageHelper: Failed to get locale for language: {}", NameOf(language));
  return "";
}

VXLanguage VXLanguageHelper::LocaleToVXLanguage(std::string_view locale) {
  if (const Market* market = Find(&Market::locale, locale)) return market->language;
  Log::Warning("VXLanguageHelper: Failed to get language for locale: {}", locale);
  return VXLanguage::None;
}

std::string VXLanguageHelper::GetCultureInfo(std::string_view locale) {
  return IsValidLocale(locale) ? Replace(locale, "_", "-") : Culture::Name();
}

// Never gives None: an exact locale wins, then the language name, then one of the two Englishes.
// sv_FI has no row, but the name Swedish gives Swedish; es_MX with Spanish matches neither way and
// ends at American because of MX.
VXLanguage VXLanguageHelper::GetSystemLanguage() {
  auto& device = platform::Device::Get();
  const std::string locale = device.Locale();
  Log::Information("VXLanguageHelper: Device's locale is set to: {}.", locale);
  if (!locale.empty())
    if (const VXLanguage language = LocaleToVXLanguage(locale); language != VXLanguage::None) return language;
  const auto parts = Split(locale, "_");
  // Only a locale of exactly two parts gives a country; without one, the time zone alone chooses
  // between the Englishes.
  const std::string country = parts.size() == 2 ? parts[1] : "";
  Log::Warning("VXLanguageHelper: Failed to get language for {}. Will fall back to the system language", locale);

  const std::string systemLanguage = device.Language();
  Log::Information("VXLanguageHelper: Current System Language is: {}", systemLanguage);
  if (const VXLanguage language = SystemLanguageToVXLanguage(systemLanguage, country); language != VXLanguage::None)
    return language;
  if (PreferAmericanEnglish(country)) {
    Log::Warning("VXLanguageHelper: Failed to get system language. Returning 'American'.");
    return VXLanguage::American;
  }
  Log::Information("VXLanguageHelper: Failed to get system language. Returning 'British'.");
  return VXLanguage::British;
}

VXLanguage VXLanguageHelper::SystemLanguageToVXLanguage(std::string_view systemLanguage,
                                                        std::string_view deviceCountry) {
  // No row is named English, only British and American, so the country or time zone chooses.
  if (systemLanguage == "English")
    return PreferAmericanEnglish(deviceCountry) ? VXLanguage::American : VXLanguage::British;
  const Market* market = Find(&Market::name, systemLanguage);
  // Malay is passed over here although it has a row, so GetSystemLanguage goes on to one of the
  // Englishes.
  if (market && market->language != VXLanguage::Malay) return market->language;
  Log::Warning("VXLanguageHelper: Unhandled system language: {}", systemLanguage);
  return VXLanguage::None;
}

bool VXLanguageHelper::PreferAmericanEnglish(std::string_view deviceCountry) {
  return PreferAmericanEnglish(deviceCountry, TimeZone::StandardOffset().Hours());
}

// The listed countries outrank the offset, in upper or lower case. For others, or none, -5 gives
// true, while -1 and 0 give false.
bool VXLanguageHelper::PreferAmericanEnglish(std::string_view deviceCountry, int utcOffset) {
  const std::string country = LowerCase(deviceCountry);
  if (country == "ie" || country == "uk") return false;
  if (country == "ca" || country == "mx" || country == "us") return true;
  return utcOffset < -1;
}

ZephCenterLanguage ToZephCenterLanguage(VXLanguage source) {
  const Market* market = Find(&Market::language, source);
  return market ? market->helpLanguage : ZephCenterLanguage::EN_US;
}

ZephCenterLanguage CurrentCentreLanguage() { return ToZephCenterLanguage(VXLanguageHelper::GetCurrentLanguage()); }

}  // namespace vexmo::services
