#pragma once

#include "privacy/support/ISupportChatApi.h"

namespace vexmo::privacy {

// Where there is no support chat.
class SupportChatApiStub : public ISupportChatApi {
 public:
  void Init(std::shared_ptr<ISegmentationPersistedDataAdapter>, std::shared_ptr<ICorePlayerPersistedDataAdapter>,
            backend::IUserMethods*) override {
    Warn("Init");
  }
  void LoginSupportChat() override { Warn("LoginSupportChat"); }
  void Logout() override { Warn("Logout"); }
  void ShowFAQs(const IssueFields&) override { Warn("ShowFAQs"); }
  void ContactSupport(const IssueFields&) override { Warn("ContactSupport"); }
  void SetLanguage(Language) override { Warn("SetLanguage"); }

 private:
  static void Warn(std::string_view operation);
};

}  // namespace vexmo::privacy
