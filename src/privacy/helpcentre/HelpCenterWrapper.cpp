/*
 * Sends the player to help, either through the centre's support chat or, without login, straight
 * to the platform's chat service. OpenWithoutLogin sets _isWithoutLogin, which ContactSupport and
 * OpenBrowser read and Close clears. Both ways of opening keep the language, in which OpenBrowser
 * later shows this wrapper's own article screens.
 */
#include "privacy/helpcentre/HelpCenterWrapper.h"

#include "platform/SupportChat.h"
#include "privacy/elements/ArticleToggleElement.h"
#include "privacy/elements/RatingElement.h"
#include "privacy/helpcentre/HelpCenterMainViewController.h"
#include "privacy/hub/ZephCenter.h"

namespace vexmo::privacy {

void HelpCenterWrapper::Open(privacy::Language language, const ISupportChatApi::IssueFields& fields) {
  Language = language;
  ISupportChatApi& support = ZephCenter::Instance()->SupportChatApi();
  support.SetLanguage(language);
  support.ShowFAQs(fields);
}

// SupportChatApi serves only those who are logged in, so the service is asked itself.
void HelpCenterWrapper::OpenWithoutLogin(privacy::Language language) {
  Language = language;
  _isWithoutLogin = true;
  platform::SupportChat::Get().SetLanguage(SupportChatSettings::LanguageCode(language));
  platform::SupportChat::Get().ShowFAQs(Json::object());
}

void HelpCenterWrapper::ContactSupport() {
  if (_isWithoutLogin)
    platform::SupportChat::Get().ShowConversation({{"cifs", Json::object()}});
  else
    ZephCenter::Instance()->SupportChatApi().ContactSupport({});
}

void HelpCenterWrapper::Close() {
  // Cleared so that a later ContactSupport goes through the centre again.
  _isWithoutLogin = false;
  AbstractViewWrapper::Close();
}

void HelpCenterWrapper::OpenBrowser() {
  _userId->SetActive(!_isWithoutLogin);
  // The one-argument Open inherited from AbstractViewWrapper shows this screen; the override with
  // fields would show the chat's FAQs instead.
  Open(Language);
  _navigation->ClearViewCache();
  _navigation->Push<HelpCenterMainViewController>(
      std::make_shared<HelpCenterViewModel>(0, Localisation::GetString("help_title")));
}

const Register<HelpCenterWrapper> registered;

}  // namespace vexmo::privacy
