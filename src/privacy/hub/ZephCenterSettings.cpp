/*
 * Supplies the centre's settings and builds addresses and the licence text from them. Instance
 * finds or makes the settings asset and its theme, and FillIn puts the server and language into
 * the address templates.
 */
#include "privacy/hub/ZephCenterSettings.h"

#include "backend/VantorConfig.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "privacy/texts/Localisation.h"
#include "privacy/texts/StringExtension.h"

namespace vexmo::privacy {

namespace {
std::string FillIn(const std::string& address, Language language) {
  const std::string api = backend::VantorConfig::Instance().GetServerUrl();
  // Cuts the server address before its last "/api/", so "host/api/x" gives "host"; without that
  // part rfind returns npos and the address is used whole.
  return Replace(Replace(address, "{server}", api.substr(0, api.rfind("/api/"))), "{language}",
                 CultureName::GetCultureName(language));
}
}  // namespace

bool ZephCenterSocialSettings::Validate() const {
  return StringExtension::IsValidUri(twitterProfileAddress) && StringExtension::IsValidUri(facebookProfileAddress) &&
         StringExtension::IsValidUri(websiteAddress);
}

ZephCenterSettings& ZephCenterSettings::Instance() {
  const auto existingOrNew = []<class T>(const char* name) -> T& {
    return Assets::Exists(name) ? Assets::Named<T>(name) : Assets::Make<T>(name);
  };
  auto& settings = existingOrNew.operator()<ZephCenterSettings>(AssetName);
  // A theme of another name is replaced just like a missing one.
  if (!settings._theme || settings._theme->Name() != ZephCenterTheme::AssetName)
    settings._theme = existingOrNew.operator()<ZephCenterTheme>(ZephCenterTheme::AssetName);
  return settings;
}

std::string ZephCenterSettings::TermsPageUrl() const {
  const auto language = services::CurrentCentreLanguage();
  return FillIn(_company == Company::Zeph ? _termsPage : _partnerTermsPage, language);
}

std::string ZephCenterSettings::GetHelpCenterApiUrl() const {
  return FillIn(Replace(_helpCenter, "{game}", _gameStringId), Localisation::GetCurrentLanguage());
}

std::string ZephCenterSettings::LicensesText() const {
  const auto file = Folders::Assets() / _licenses;
  // An empty setting would make the path the assets folder itself, so it is ruled out before
  // anything is read.
  return !_licenses.empty() && Files::Exists(file) ? Files::Read(file) : "";
}

const Register<ZephCenterSettings, ZephCenterTheme> registered;

}  // namespace vexmo::privacy
