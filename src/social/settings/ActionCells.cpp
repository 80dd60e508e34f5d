#include "account/VexmoUserMethods.h"
#include "backend/HubModules.h"
#include "engine/objects/Scenes.h"
#include "login/languages/FlagsSource.h"
#include "platform/Clipboard.h"
#include "platform/ScreenReader.h"
#include "privacy/hub/ZephCenter.h"
#include "services/texts/Localisation.h"
#include "shell/push/PushService.h"
#include "shell/push/PushSettingsPopup.h"
#include "shell/push/TopicNames.h"
#include "social/network/FacebookIntegration.h"
#include "social/settings/SettingCell.h"
#include "tracking/Tracking.h"
#include "ui/notifications/NotificationView.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

namespace {

using privacy::ZephCenter;
using services::Localisation;
using ui::UISystem;

auto CentreLanguage() { return services::ToZephCenterLanguage(services::VXLanguageHelper::GetCurrentLanguage()); }

// Leads to another screen.
class ScreenSettingCell : public SettingCell {
 public:
  static constexpr auto Fields() { return ExtendFields<SettingCell>(Field("screen", &ScreenSettingCell::_screen)); }

 private:
  void OnClick() override { UISystem::Instance()->ShowFullScreen(_screen); }

  Ref<ui::UIViewController> _screen;
};

class PrivacyControlsSettingCell : public SettingCell {
  void OnClick() override { ZephCenter::DataManagement().Open(CentreLanguage()); }
};

class TermsOfServiceSettingCell : public SettingCell {
  void OnClick() override {
    auto& terms = ZephCenter::TermsOfService();
    if (terms.HasBeenAccepted()) return terms.OpenTermsPageUrl();
    terms.Open(CentreLanguage(), {});
  }
};

class PushSettingsCell : public SettingCell {
  void OnClick() override {
    using shell::TopicNames;
    const auto& topics = shell::PushService::Instance().Topics();
    if (!topics) return;
    const auto model = std::make_shared<shell::PushSettingsViewModel>();
    model->PushSections = {
        {topics, {TopicNames::GetArenaCategoriesTopic()}, Localisation::Text("arena_categories_title")},
        {topics, {TopicNames::GetDailyQuizTopic()}, Localisation::Text("general_daily_quiz")}};
    UISystem::Instance()->ShowPopup<shell::PushSettingsPopup>(model);
  }
};

// The list hears of the network's logout and drops this row.
class FacebookCell : public SettingCell {
  void OnClick() override {
    backend::FindModule<account::VexmoUserMethods>()
        ->DisconnectFacebook()
        .Then(UISystem::Instance(),
              [](const auto&) {
                FacebookIntegration::Disconnect({UISystem::Instance(), [](bool) { TellDisconnected(); }});
              })
        .Catch([](const std::exception& error) { Log::Warning("The social network stays linked: {}", error.what()); });
  }

  static void TellDisconnected() {
    UISystem::Instance()->ShowPopup(std::make_shared<ui::GenericPopupData>()->SetInformation(
        Localisation::Text("FACEBOOK_DESC"), Localisation::Text("facebook_disconnected")));
  }
};

class HelpCenterCell : public SettingCell {
 public:
  void Init() override {
    std::string label = Localisation::Text("MENU_HELP");
    if (platform::ScreenReader::Get().IsEnabled())
      label += " (" + Localisation::Text("accessibility_help_android") + ")";
    SetLabel(label);
  }

 private:
  void OnClick() override {
    ZephCenter::HelpCenter().Open(CentreLanguage(), {});
    tracking::Tracking::TrackGuiShown("HelpCenter");
  }
};

class UserInfoCell : public SettingCell {
 public:
  void Init() override { SetLabel(Localisation::Text("USER_ID_LABEL") + ": " + UserId()); }

 private:
  static std::string UserId() { return std::to_string(backend::Vantor::Instance()->QueueExecutor().UserId); }

  void OnClick() override {
    platform::Clipboard::Get().SetText(UserId());
    const auto notice = std::make_shared<ui::NotificationViewModel>();
    notice->text = Localisation::Text("NOTIFICATION_TEXT_COPIED");
    notice->oneliner = true;
    UISystem::Instance()->ShowNotification(notice);
  }
};

// It shows a flag, since the language is chosen where it leads.
class LogoutSettingCell : public SettingCell {
 public:
  void Init() override { _flag->SetSprite(login::FlagsSource::Instance().GetFlag()); }

  static constexpr auto Fields() { return ExtendFields<SettingCell>(Field("flag", &LogoutSettingCell::_flag)); }

 private:
  void OnClick() override { Scenes::Load("LogoutScene"); }

  Ref<Image> _flag;
};

const RegisterComponent<ScreenSettingCell> screen("ScreenSettingCell");
const RegisterComponent<PrivacyControlsSettingCell> privacyControls("PrivacyControlsSettingCell");
const RegisterComponent<TermsOfServiceSettingCell> termsOfService("TermsOfServiceSettingCell");
const RegisterComponent<PushSettingsCell> pushSettings("PushSettingsCell");
const RegisterComponent<FacebookCell> socialNetwork("FacebookCell");
const RegisterComponent<HelpCenterCell> helpCenter("HelpCenterCell");
const RegisterComponent<UserInfoCell> userInfo("UserInfoCell");
const RegisterComponent<LogoutSettingCell> logout("LogoutSettingCell");

}  // namespace

}  // namespace vexmo::social
