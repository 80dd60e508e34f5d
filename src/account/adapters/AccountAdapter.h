#pragma once

#include "account/LocalPlayer.h"
#include "services/seams/Account.h"

namespace vexmo::account {

class AccountAdapter : public services::Account, public Owner {
 public:
  bool HasLocalUserData() const override { return _methods.HasLocalUserData(); }
  std::string GetLocale() const override { return _methods.UserData().GetLocale(); }
  Event<>& OnLogoutCompleted() override { return _methods.OnLogoutCompleted; }

  // Listens when somebody asks for it, which is after the hub: its modules come first.
  Event<>& OnLoginSuccess() override;

 private:
  void Tell(const backend::LoginResult&) { _onLoginSuccess(); }

  VexmoUserMethods& _methods = UserMethods();
  Event<> _onLoginSuccess;
};

}  // namespace vexmo::account
