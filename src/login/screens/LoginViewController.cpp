#include "login/screens/LoginViewController.h"

#include "engine/core/Strings.h"
#include "tracking/Tracking.h"

namespace vexmo::login {

using ui::InputFieldValidations;

const RegisterComponent<LoginViewController> registered("LoginViewController");

void LoginViewController::Awake() {
  LoginScreen::Awake();
  _loginButton->OnClick.Add({this, &LoginViewController::LogIn});
  _forgotPasswordButton->OnClick.Add({this, &LoginViewController::AskForPassword});
  for (const auto& field : {_usernameField, _passwordField}) {
    field->InputField().OnValueChanged.Add({this, &LoginViewController::OnChanged});
    field->InputField().OnSubmit.Add({this, &LoginViewController::OnSubmit});
  }
}

void LoginViewController::Start() {
  LoginScreen::Start();
  _usernameField->SetValidation(&InputFieldValidations::LegacyUsernameValidation);
  _passwordField->SetValidation(&InputFieldValidations::PasswordValidation);
  OnChanged({});
}

void LoginViewController::SetModel(const ui::ViewModelRef& viewModel) {
  LoginScreen::SetModel(viewModel);
  _usernameField->Clear();
  _passwordField->Clear();
}

void LoginViewController::OnChanged(std::string) {
  const std::string& name = _usernameField->Text();
  if (const std::string trimmed(Trim(name)); trimmed != name) return _usernameField->SetText(trimmed);
  _loginButton->SetInteractable(_usernameField->Accepts(name) && _passwordField->Accepts(_passwordField->Text()));
}

void LoginViewController::LogIn() {
  const std::string name(Trim(_usernameField->Text()));
  const std::string& password = _passwordField->Text();
  const bool isNameValid = _usernameField->Accepts(name), isPasswordValid = _passwordField->Accepts(password);
  if (!isNameValid) _usernameField->PingValidationErrorFeedback();
  if (!isPasswordValid) _passwordField->PingValidationErrorFeedback();
  if (!isNameValid || !isPasswordValid) return;
  tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 2, 2);
  _userMethods->LoginWithPassword(name, password);
}

}  // namespace vexmo::login
