#include "privacy/helpcentre/HelpCenterWrapper.h"

#include "privacy/elements/ArticleElements.h"
#include "privacy/hub/ZephCenter.h"

namespace vexmo::privacy {

const RegisterComponent<HelpCenterWrapper> helpCenterWrapper("HelpCenterWrapper");

void HelpCenterWrapper::Open(privacy::Language language, const ISupportChatApi::IssueFields& fields) {
  Language = language;
  ISupportChatApi& support = ZephCenter::Instance()->SupportChatApi();
  support.SetLanguage(language);
  support.ShowFAQs(fields);
}

}  // namespace vexmo::privacy
