#pragma once

#include "engine/objects/ComponentClass.h"
#include "privacy/support/SupportChatSettings.h"

namespace vexmo::privacy {

// Keeps the support's service logged in for as long as the player is.
class SupportChatApi : public Component, public ISupportChatApi {
 public:
  void Init(std::shared_ptr<ISegmentationPersistedDataAdapter> segmentation,
            std::shared_ptr<ICorePlayerPersistedDataAdapter> player, backend::IUserMethods* userMethods) override;
  void LoginSupportChat() override;
  void Logout() override;
  void ShowFAQs(const IssueFields& fields) override;
  void ContactSupport(const IssueFields& fields) override;
  void SetLanguage(Language language) override;

  void Awake() override;

 private:
  void OnLoginSuccess(const backend::LoginResult&);
  void OnLoggedOut();
  bool RequireBackendLogin() const;
  bool RequireBothLogins() const;

  SupportChatSettings _settings;
  std::shared_ptr<ISegmentationPersistedDataAdapter> _segmentation;
  std::shared_ptr<ICorePlayerPersistedDataAdapter> _player;
  bool _isBackendLoggedIn = false;
  bool _isSupportLoggedIn = false;
  bool _isInitialised = false;
};

}  // namespace vexmo::privacy
