/*
 * Describes the environments, stores, platforms and currencies by name and value, and holds the
 * settings that decide which server the game uses. Each enumeration has an Enumerators overload
 * beside it, which ParseEnum walks to turn text into a value. The settings hold one value per
 * environment for the server override and the application id, and the getters choose among them by
 * the one configured environment.
 */
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/objects/DataAsset.h"

namespace vexmo::backend {

// Staging is the smallest value and therefore what ParseEnum gives for an unknown text. It is also
// the default of a config without settings.
enum class Environment { Staging, Beta, Production };

// The argument only selects the overload; its value is not used. A new enumerator needs a row here
// too, or ParseEnum can't find it by its name.
constexpr auto Enumerators(Environment) {
  return std::to_array<std::pair<std::string_view, Environment>>(
      {{"Staging", Environment::Staging}, {"Beta", Environment::Beta}, {"Production", Environment::Production}});
}

// A setting of its own: it has no influence on GetPlatform.
enum class AndroidStore { GooglePlay, Amazon };

constexpr auto Enumerators(AndroidStore) {
  return std::to_array<std::pair<std::string_view, AndroidStore>>(
      {{"GooglePlay", AndroidStore::GooglePlay}, {"Amazon", AndroidStore::Amazon}});
}

// Amazon is a platform of its own here, beside Android.
enum class Platform { Android, iOS, Amazon, WebGL, Mac, Linux, Windows };

constexpr auto Enumerators(Platform) {
  using enum Platform;
  return std::to_array<std::pair<std::string_view, Platform>>({{"Android", Android},
                                                               {"iOS", iOS},
                                                               {"Amazon", Amazon},
                                                               {"WebGL", WebGL},
                                                               {"Mac", Mac},
                                                               {"Linux", Linux},
                                                               {"Windows", Windows}});
}

// The values have gaps: Coin to Crystal are 1 to 12, SuperHint and MegaHint 20 and 21, the custom
// ones 30 to 35. A name put in the middle of a run shifts those after it, so add new ones at the
// end of a run. No member is 0, so a value-initialised CurrencyId is none of them.
enum class CurrencyId {
  Coin = 1,
  Star,
  IAP,
  FacebookConnect,
  TournamentPoints,
  Ink,
  Hint,
  Chips,
  Stamp,
  Gem,
  Dust,
  Crystal,
  SuperHint = 20,
  MegaHint,
  CustomCurrency1 = 30,
  CustomCurrency2,
  CustomCurrency3,
  CustomCurrency4,
  CustomCurrency5,
  CustomCurrency6
};

// ParseEnum gives Coin for a text that is not in this table, since 1 is the smallest value.
constexpr auto Enumerators(CurrencyId) {
  using enum CurrencyId;
  return std::to_array<std::pair<std::string_view, CurrencyId>>({{"Coin", Coin},
                                                                 {"Star", Star},
                                                                 {"IAP", IAP},
                                                                 {"FacebookConnect", FacebookConnect},
                                                                 {"TournamentPoints", TournamentPoints},
                                                                 {"Ink", Ink},
                                                                 {"Hint", Hint},
                                                                 {"Chips", Chips},
                                                                 {"Stamp", Stamp},
                                                                 {"Gem", Gem},
                                                                 {"Dust", Dust},
                                                                 {"Crystal", Crystal},
                                                                 {"SuperHint", SuperHint},
                                                                 {"MegaHint", MegaHint},
                                                                 {"CustomCurrency1", CustomCurrency1},
                                                                 {"CustomCurrency2", CustomCurrency2},
                                                                 {"CustomCurrency3", CustomCurrency3},
                                                                 {"CustomCurrency4", CustomCurrency4},
                                                                 {"CustomCurrency5", CustomCurrency5},
                                                                 {"CustomCurrency6", CustomCurrency6}});
}

// Which server this game talks to, and as what.
class VantorConfig : public DataAsset {
 public:
  // One ad entry, found by platform and environment together. If two entries have the same pair,
  // the first in the list is taken.
  struct AdConfig {
    backend::Environment environment = Environment::Staging;
    Platform platform = Platform::Android;
    std::string id;

    static constexpr auto Fields() {
      return FieldTable(Field("environment", &AdConfig::environment), Field("platform", &AdConfig::platform),
                        Field("id", &AdConfig::id));
    }
  };

  // The data asset of this name, or one with defaults.
  static VantorConfig& Instance();

  // What all requests begin with: the override for the environment where that is an address, else the usual one.
  std::string GetServerUrl() const;
  // Compares the beginning of the text as it stands, so the scheme and the case of the letters
  // count as well.
  bool IsOnServer(std::string_view address) const;  // at its host and port
  // May be empty or malformed; GetServerUrl is the one that checks it. The reference points into
  // this config, so a later UseServer can change the text behind it.
  const std::string& GetApiUrlOverride() const;     // the general one, else the environment's
  // Asks for http or https, a host, "/api/" at the end, and no blanks, tabs or line breaks.
  static bool IsApiUrlOverrideValid(std::string_view text);
  // Sets the general override, which goes before those of the environments. The text is not
  // checked here, and an empty one brings the environment's override back. The hub reads the URL
  // when it makes its queue, so this has to be called before that.
  void UseServer(std::string apiUrl) { _apiUrlOverride = std::move(apiUrl); }  // for this run
  backend::Environment GetEnvironment() const { return _environment; }
  // Folders of a name of their own keep the data of two environments apart. The real game has none.
  std::string GetEnvironmentDirectoryName() const;
  // The id is 0 where the environment has none set.
  int GetApplicationId() const;
  const std::string& GetApplicationKey() const { return _applicationKey; }
  const std::string& GetApplicationName() const { return _applicationName; }
  backend::AndroidStore GetAndroidStore() const { return _androidStore; }
  static Platform GetPlatform() { return Platform::Android; }
  // Points into the list of this config, so it holds only as long as that list is not changed.
  // Check for null before use.
  const AdConfig* GetAdConfig() const;  // of the platform and the environment, or none

  // Ties each setting's text name to its member. A new setting has to be entered here as well, or
  // the table doesn't know it.
  static constexpr auto Fields() {
    using C = VantorConfig;
    return FieldTable(Field("environment", &C::_environment), Field("apiUrlOverride", &C::_apiUrlOverride),
                      Field("stagingApiUrlOverride", &C::_stagingApiUrlOverride),
                      Field("betaApiUrlOverride", &C::_betaApiUrlOverride),
                      Field("productionApiUrlOverride", &C::_productionApiUrlOverride),
                      Field("applicationKey", &C::_applicationKey), Field("applicationName", &C::_applicationName),
                      Field("applicationIdStaging", &C::_applicationIdStaging),
                      Field("applicationIdBeta", &C::_applicationIdBeta),
                      Field("applicationIdProduction", &C::_applicationIdProduction),
                      Field("androidStore", &C::_androidStore), Field("adConfigs", &C::_adConfigs));
  }

 private:
  // Returns one of its arguments by reference, so pass members and no temporaries if the result is
  // kept. The body is in the source file, which is where it can be used.
  template <class T>
  const T& OfEnvironment(const T& staging, const T& beta, const T& production) const;

  backend::Environment _environment = Environment::Staging;
  // The first one wins if it isn't empty; otherwise the one of the environment counts.
  std::string _apiUrlOverride, _stagingApiUrlOverride, _betaApiUrlOverride, _productionApiUrlOverride;
  std::string _applicationKey, _applicationName;
  int _applicationIdStaging = 0, _applicationIdBeta = 0, _applicationIdProduction = 0;
  backend::AndroidStore _androidStore = AndroidStore::GooglePlay;
  // The order matters only between entries for the same platform and environment.
  std::vector<AdConfig> _adConfigs;
};

}  // namespace vexmo::backend
