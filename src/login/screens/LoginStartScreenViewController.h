/*
 * Declares the first screen, whose three buttons have no fixed meaning: a list of actions gives
 * them one at the start. The lists are fields, so the order can change without a change to the
 * code.
 */
#pragma once

#include "login/screens/LoginScreen.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::login {

// The first screen of all: log in, play at once, or make an account.
class LoginStartScreenViewController : public LoginScreen {
 public:
  // A further action needs a case in SetUp and a name in Enumerators.
  enum class LoginAction { Login, Guest, CreateAccount };

  void Awake() override;
  void Start() override;

  static constexpr auto Fields() {
    using S = LoginStartScreenViewController;
    return ExtendFields<LoginScreen>(
        Field("controlButtonOrder", &S::_controlButtonOrder), Field("testButtonOrder", &S::_testButtonOrder),
        Field("mainButton", &S::_mainButton), Field("secondaryButton1", &S::_secondaryButton1),
        Field("secondaryButton2", &S::_secondaryButton2), Field("helpButton", &S::_helpButton));
  }

 private:
  void SetUp(ui::VXButton& button, LoginAction action);
  void EnterFunnel();
  void Login();
  void ShowLoginForm();
  void PickAccount(const std::vector<connector::SessionUser>& accounts);
  void PlayAsGuest();
  void CreateAccount();
  void ShowHelp();

  // Position decides: entry 0 goes to _mainButton, 1 to _secondaryButton1 and 2 to
  // _secondaryButton2. The test order is for new players in the group with the guest first, the
  // control order for everybody else.
  std::vector<LoginAction> _controlButtonOrder, _testButtonOrder;  // the main button's first
  Ref<ui::VXButton> _mainButton, _secondaryButton1, _secondaryButton2, _helpButton;
};

// The parameter has no name because its type alone matters: it picks this overload for the enum.
constexpr auto Enumerators(LoginStartScreenViewController::LoginAction) {
  using enum LoginStartScreenViewController::LoginAction;
  return std::to_array<std::pair<std::string_view, LoginStartScreenViewController::LoginAction>>(
      {{"Login", Login}, {"Guest", Guest}, {"CreateAccount", CreateAccount}});
}

}  // namespace vexmo::login
