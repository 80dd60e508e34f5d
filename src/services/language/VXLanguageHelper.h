#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace vexmo::services {

// The languages of the help and privacy centre.
enum class ZephCenterLanguage { EN_US, PT_BR, ES, NO, DE, FR, DA, SV, TR, IT, NL, RU, PL, FI, EL };

// Chooses the market whose questions, events and texts the player gets, by one locale such as "sv_SE".
class VXLanguageHelper {
 public:
  // Their names are those of the text files.
  enum class VXLanguage {
    None,
    Danish,
    German,
    French,
    British,
    Italian,
    Malay,
    Norwegian,
    Dutch,
    Swedish,
    American,
    Polish,
    Finnish,
    Indonesian,
    Thai,
    Russian,
    Arabic
  };
  static constexpr const char* FallbackLocaleKey = "CurrentLocale";  // a preference, while there is no account

  // The one applied last, else that of the stored account, the preference or the device. Always a valid one.
  static std::string GetCurrentLocale();
  static VXLanguage GetCurrentLanguage();

  // Turn texts, dates and numbers to a language. One that has no texts is refused.
  static void SetDefaultLocale();
  static void SetLocale(std::string_view locale);
  static void SetLocale(VXLanguage language);

  static bool IsValidLocale(std::string_view locale);
  static bool IsLanguageEnabled(VXLanguage language);
  static bool IsLocaleEnabled(std::string_view locale) { return IsLanguageEnabled(LocaleToVXLanguage(locale)); }
  static std::string LanguageToLocale(VXLanguage language);  // empty when there is none
  static VXLanguage LocaleToVXLanguage(std::string_view locale);
  static std::string GetCultureInfo(std::string_view locale);  // "sv-SE"; the present culture for no valid locale

  static VXLanguage GetSystemLanguage();
  // By the English name of the device's language.
  static VXLanguage SystemLanguageToVXLanguage(std::string_view systemLanguage, std::string_view deviceCountry);
  static bool PreferAmericanEnglish(std::string_view deviceCountry);
  static bool PreferAmericanEnglish(std::string_view deviceCountry, int utcOffset);
};

constexpr auto Enumerators(VXLanguageHelper::VXLanguage) {
  using enum VXLanguageHelper::VXLanguage;
  return std::to_array<std::pair<std::string_view, VXLanguageHelper::VXLanguage>>({{"None", None},
                                                                                   {"Danish", Danish},
                                                                                   {"German", German},
                                                                                   {"French", French},
                                                                                   {"British", British},
                                                                                   {"Italian", Italian},
                                                                                   {"Malay", Malay},
                                                                                   {"Norwegian", Norwegian},
                                                                                   {"Dutch", Dutch},
                                                                                   {"Swedish", Swedish},
                                                                                   {"American", American},
                                                                                   {"Polish", Polish},
                                                                                   {"Finnish", Finnish},
                                                                                   {"Indonesian", Indonesian},
                                                                                   {"Thai", Thai},
                                                                                   {"Russian", Russian},
                                                                                   {"Arabic", Arabic}});
}

ZephCenterLanguage ToZephCenterLanguage(VXLanguageHelper::VXLanguage source);
ZephCenterLanguage CurrentCentreLanguage();  // for the language that the player plays in

}  // namespace vexmo::services
