/*
 * Declares the login form: two fields, the button that sends them and a way to the screen for a
 * forgotten password.
 */
#pragma once

#include "login/screens/LoginScreen.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/fields/VXInputField.h"

namespace vexmo::login {

// Name and password.
class LoginViewController : public LoginScreen {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  void Awake() override;
  void Start() override;

  static constexpr auto Fields() {
    using V = LoginViewController;
    return ExtendFields<LoginScreen>(Field("username", &V::_usernameField), Field("password", &V::_passwordField),
                                     Field("loginButton", &V::_loginButton),
                                     Field("forgotPasswordButton", &V::_forgotPasswordButton),
                                     Field("forgotPassword", &V::_forgotPassword));
  }

 private:
  void OnChanged(std::string);
  // Reaches LogIn whatever the state of the button, so the fields have to be judged there as well.
  void OnSubmit(std::string) { LogIn(); }
  void LogIn();
  // Without a model of its own, Push makes a plain one that carries the login scene.
  void AskForPassword() { Push(_forgotPassword); }

  Ref<ui::VXInputField> _usernameField, _passwordField;
  Ref<ui::VXButton> _loginButton, _forgotPasswordButton;
  Ref<UIViewController> _forgotPassword;
};

}  // namespace vexmo::login
