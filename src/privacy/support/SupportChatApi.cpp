#include "privacy/support/SupportChatApi.h"

#include "engine/core/Strings.h"
#include "platform/SupportChat.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/hub/ZephCenterSettings.h"
#include "services/core/CoreLogger.h"

namespace vexmo::privacy {

using platform::SupportChat;
using services::CoreLogger;

namespace {

struct CoreSupportChatEventsListener {
  static void OnEvent(const std::string& name, const SupportChat::Values& data) {
    std::string line = "Support chat event " + name;
    for (const auto& [key, value] : data) line += fmt::format(" {}:{}", key, value);
    CoreLogger::Log(line);
  }
  static void OnAuthenticationFailure(const std::string& reason) {
    CoreLogger::Log("Support chat authentication failed: " + reason);
  }
};

}  // namespace

void SupportChatApi::Awake() {
  const ZephCenterSettings& centre = ZephCenterSettings::Instance();
  _settings = SupportChatSettings(centre.SupportChatConfig);
  SupportChat& service = SupportChat::Get();
  service.UseSubstitutes({{this, [] { ZephCenter::HelpCenter().OpenBrowser(); }}, centre.SupportEmailAddress});
  service.Install(_settings.Config().appIdAndroid, _settings.Config().domainName, _settings.InstallConfiguration());
  service.OnEvent.Add({this, &CoreSupportChatEventsListener::OnEvent});
  service.OnAuthenticationFailure.Add({this, &CoreSupportChatEventsListener::OnAuthenticationFailure});
}

void SupportChatApi::Init(std::shared_ptr<ISegmentationPersistedDataAdapter> segmentation,
                          std::shared_ptr<ICorePlayerPersistedDataAdapter> player, backend::IUserMethods* userMethods) {
  if (std::exchange(_isInitialised, true)) return CoreLogger::LogWarning("The support chat is already initialised");
  _segmentation = std::move(segmentation);
  _player = player ? std::move(player) : std::make_shared<ICorePlayerPersistedDataAdapter>();
  if (!userMethods) return;
  userMethods->OnLoginSuccess.Add({this, &SupportChatApi::OnLoginSuccess});
  userMethods->OnLoggedOut.Add({this, &SupportChatApi::OnLoggedOut});
}

void SupportChatApi::OnLoginSuccess(const backend::LoginResult&) {
  _isBackendLoggedIn = true;
  LoginSupportChat();
}

void SupportChatApi::OnLoggedOut() {
  _isBackendLoggedIn = false;
  Logout();
}

void SupportChatApi::LoginSupportChat() {
  if (!RequireBackendLogin()) return;
  if (!_isInitialised) return CoreLogger::LogError("Tried to log in, but the support chat is not initialised");
  if (_isSupportLoggedIn) return CoreLogger::LogWarning("The support chat is already logged in");
  CoreLogger::Log("Logging in to the support chat");
  SupportChat::Get().Login({{"userId", std::to_string(_player->GetUserId())},
                            {"userName", _player->GetUsername()},
                            {"userEmail", _player->GetEmail()}});
  _isSupportLoggedIn = true;
}

void SupportChatApi::Logout() {
  CoreLogger::Log("Logging out of the support chat");
  SupportChat::Get().Logout();
  _isSupportLoggedIn = false;
}

void SupportChatApi::ShowFAQs(const IssueFields& fields) {
  if (!RequireBothLogins()) return;
  CoreLogger::Log("Showing FAQs");
  SupportChat::Get().ShowFAQs(_settings.ConversationConfiguration(_segmentation.get(), _player->GetUserId(), fields));
}

void SupportChatApi::ContactSupport(const IssueFields& fields) {
  if (!RequireBothLogins()) return;
  CoreLogger::Log("Contacting support");
  SupportChat::Get().ShowConversation(
      _settings.ConversationConfiguration(_segmentation.get(), _player->GetUserId(), fields));
}

void SupportChatApi::SetLanguage(Language language) {
  CoreLogger::Log(fmt::format("Set language: {}", NameOf(language)));
  if (!RequireBackendLogin()) return;
  const std::string code = SupportChatSettings::LanguageCode(language);
  CoreLogger::Log("Support chat language: " + code);
  SupportChat::Get().SetLanguage(code);
}

bool SupportChatApi::RequireBackendLogin() const {
  if (!_isBackendLoggedIn) CoreLogger::LogError("Vantor is not logged in yet!");
  return _isBackendLoggedIn;
}

bool SupportChatApi::RequireBothLogins() const {
  if (!RequireBackendLogin()) return false;
  if (!_isSupportLoggedIn) CoreLogger::LogError("The support chat is not logged in");
  return _isSupportLoggedIn;
}

const Register<SupportChatApi> registered;

}  // namespace vexmo::privacy
