#pragma once

#include "account/VexmoUserMethods.h"

namespace vexmo::login {

// Ends everything that belongs to the player who leaves, and starts again at the login.
class LogoutScene : public Component {
 public:
  void Start() override { StartRoutine(LogOut()); }

  static constexpr auto Fields() { return FieldTable(Field("userMethods", &LogoutScene::_userMethods)); }

 private:
  Routine LogOut();
  void ClearPreferences();
  void OnLoggedOut() { _isLoggedOut = true; }

  Ref<account::VexmoUserMethods> _userMethods;
  bool _isLoggedOut = false;
};

}  // namespace vexmo::login
