#include "privacy/helpcentre/HelpCenterWrapper.h"

#include "privacy/elements/ArticleElements.h"
#include "privacy/helpcentre/HelpCenterMainViewController.h"
#include "privacy/hub/ZephCenter.h"

namespace vexmo::privacy {

const RegisterComponent<HelpCenterWrapper> helpCenterWrapper("HelpCenterWrapper");

void HelpCenterWrapper::Open(privacy::Language language, const ISupportChatApi::IssueFields& fields) {
  Language = language;
  ISupportChatApi& support = ZephCenter::Instance()->SupportChatApi();
  support.SetLanguage(language);
  support.ShowFAQs(fields);
}

void HelpCenterWrapper::OpenBrowser() {
  Open(Language);
  _navigation->ClearViewCache();
  _navigation->Push<HelpCenterMainViewController>(
      std::make_shared<HelpCenterViewModel>(0, Localisation::GetString("help_title")));
}

}  // namespace vexmo::privacy
