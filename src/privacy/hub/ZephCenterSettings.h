#pragma once

#include "privacy/hub/ZephCenterTheme.h"
#include "privacy/support/SupportChatConfig.h"
#include "privacy/texts/CultureName.h"

namespace vexmo::privacy {

// Whose terms and logo are shown.
enum class Company { Zeph, Partner };
constexpr auto Enumerators(Company) {
  return std::to_array<std::pair<std::string_view, Company>>({{"Zeph", Company::Zeph}, {"Partner", Company::Partner}});
}

struct ZephCenterSocialSettings {
  std::string twitterProfileAddress = "https://vexmo.example/news";
  std::string facebookProfileAddress = "https://vexmo.example/friends";
  std::string websiteAddress = "https://vexmo.example";

  bool Validate() const;  // all of them lead into the web

  static constexpr auto Fields() {
    using S = ZephCenterSocialSettings;
    return FieldTable(Field("twitterProfileAddress", &S::twitterProfileAddress),
                      Field("facebookProfileAddress", &S::facebookProfileAddress),
                      Field("websiteAddress", &S::websiteAddress));
  }
};

// Of one library.
struct License {
  std::string Name;
  std::string LicenseFile;  // of the assets

  static constexpr auto Fields() {
    return FieldTable(Field("name", &License::Name), Field("file", &License::LicenseFile));
  }
};

// How the help and privacy centre is set up for this game, and for whom it was opened last.
class ZephCenterSettings : public DataAsset {
 public:
  static constexpr const char* AssetName = "ZephCenterSettings";

  static ZephCenterSettings& Instance();

  ZephCenterTheme& Theme() const { return *_theme; }
  // In its setting "{server}" stands for the game server and "{language}" for the player's, such as "de".
  std::string TermsPageUrl() const;
  std::string GetHelpCenterApiUrl() const;  // likewise, in the centre's language; "{game}" is this game's name there
  std::string LicensesText() const;         // empty when there is no such file
  // This game among those that have a help centre.
  const std::string& GetGameStringId() const { return _gameStringId; }

  ZephCenterSocialSettings SocialSettings;
  std::string SupportEmailAddress = "support@vexmo.example";
  privacy::SupportChatConfig SupportChatConfig;
  int FrameRate = 60;
  bool CheckForOrientation = false;
  bool UseDontDestroyOnLoad = true;
  std::optional<std::string> OverrideAttIosMessageEnglish;  // in place of the phone's own question about tracking
  int MinSearchAttemptsToShowFooter = 0;
  int MaxSearchResultsToShowFooter = 2;
  std::vector<License> IndividualLicenses;
  std::vector<privacy::Language> SupportedLanguages = CultureName::AllLanguages();
  Company GetCompany() const { return _company; }

  int64_t UserId = 0;
  std::string Username;
  privacy::Language Language = privacy::Language::EN_US;

  static constexpr auto Fields() {
    using S = ZephCenterSettings;
    return FieldTable(
        Field("gameId", &S::_gameStringId), Optional("theme", &S::_theme), Field("social", &S::SocialSettings),
        Field("supportEmail", &S::SupportEmailAddress), Field("frameRate", &S::FrameRate),
        Field("checkForOrientation", &S::CheckForOrientation), Field("keptAcrossScenes", &S::UseDontDestroyOnLoad),
        Field("trackingMessageEnglish", &S::OverrideAttIosMessageEnglish), Field("licenses", &S::_licenses),
        Field("individualLicenses", &S::IndividualLicenses), Field("languages", &S::SupportedLanguages),
        Field("company", &S::_company), Field("termsPage", &S::_termsPage),
        Field("partnerTermsPage", &S::_partnerTermsPage), Field("minSearchAttempts", &S::MinSearchAttemptsToShowFooter),
        Field("maxSearchResults", &S::MaxSearchResultsToShowFooter), Field("helpCenter", &S::_helpCenter),
        Field("supportChat", &S::SupportChatConfig));
  }

 private:
  std::string _gameStringId = "vexmo";
  Ref<ZephCenterTheme> _theme;
  std::string _licenses;  // a file of the assets
  Company _company = Company::Zeph;
  std::string _termsPage = "{server}/terms?language={language}";
  std::string _partnerTermsPage;
  std::string _helpCenter = "{server}/api/v2/help_center/{language}/";
};

}  // namespace vexmo::privacy
