#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "privacy/texts/CultureName.h"

namespace vexmo::privacy {

class LocalisedString;

// The texts of the help and privacy centre, in more languages than the game has: one XML table each. The first question
// sets the device's language when nobody else has set one.
class Localisation {
 public:
  using Table = std::map<std::string, std::string, std::less<>>;
  static constexpr std::string_view DefaultLocalisationFolder = "texts/ZephCenterDefault/Localisation";
  static constexpr std::string_view NativeLocalisationKeyPrefix = "NATIVE_KEY:";  // for dialogs of the phone itself

  static Event<Language>& OnLocalisationChanged();

  static void SetLanguage(Language language);
  static Language GetCurrentLanguage();
  static std::string_view GetCurrentCultureName();
  static Language GetLanguageFromSystem();
  static Language ToLanguage(std::string_view culture) { return CultureName::ToLanguage(culture); }

  // The key itself when it has no text.
  static std::string GetString(std::string_view key);
  static std::string GetString(std::string_view key, std::string_view fallbackKey);
  static std::string GetUpperCaseString(std::string_view key);
  static std::string GetNativeString(std::string_view nativeKey);  // empty when it has no text
  static Table GetNativeLookupDictionary();
  static bool ContainsKey(std::string_view key);
  static const Table& GetLookupDictionary();

  static void RegisterForUpdates(LocalisedString& text);
  static void Dispose();
};

}  // namespace vexmo::privacy
