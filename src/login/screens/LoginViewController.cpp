/*
 * Takes a name and a password, opens the button once both are accepted, and passes them to the
 * user methods. Edits run through OnChanged; the button and a submit both run through LogIn, which
 * checks again for itself. The way to a forgotten password leaves through AskForPassword and
 * returns through AwaitMailedPassword, with the address in place of the name.
 */
#include "engine/core/Strings.h"
#include "login/screens/LoginScreen.h"
#include "tracking/Tracking.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/fields/VXInputField.h"

namespace vexmo::login {

using ui::InputFieldValidations;

// Name and password.
class LoginViewController : public LoginScreen {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override {
    LoginScreen::SetModel(viewModel);
    _usernameField->Clear();
    _passwordField->Clear();
  }

  void Awake() override {
    LoginScreen::Awake();
    _loginButton->OnClick.Add({this, &LoginViewController::LogIn});
    _forgotPasswordButton->OnClick.Add({this, &LoginViewController::AskForPassword});
    for (const auto& field : {_usernameField, _passwordField}) {
      field->InputField().OnValueChanged.Add({this, &LoginViewController::OnChanged});
      field->InputField().OnSubmit.Add({this, &LoginViewController::OnSubmit});
    }
  }

  void Start() override {
    LoginScreen::Start();
    // The validations come before OnChanged, whose verdict on the button rests on them.
    _usernameField->SetValidation(&InputFieldValidations::LegacyUsernameValidation);
    _passwordField->SetValidation(&InputFieldValidations::PasswordValidation);
    OnChanged({});
  }

  static constexpr auto Fields() {
    using V = LoginViewController;
    return ExtendFields<LoginScreen>(Field("username", &V::_usernameField), Field("password", &V::_passwordField),
                                     Field("loginButton", &V::_loginButton),
                                     Field("forgotPasswordButton", &V::_forgotPasswordButton),
                                     Field("forgotPassword", &V::_forgotPassword));
  }

 private:
  void OnChanged(std::string) {
    const std::string& name = _usernameField->Text();
    // A name with blanks at its ends is written back without them, and the button is left to the
    // next call. " fox" becomes "fox", which equals its trimmed self and so gets past this line.
    if (const std::string trimmed(Trim(name)); trimmed != name) return _usernameField->SetText(trimmed);
    _loginButton->SetInteractable(_usernameField->Accepts(name) && _passwordField->Accepts(_passwordField->Text()));
  }

  void OnSubmit(std::string) { LogIn(); }

  void LogIn() {
    // Trimmed here too, as LogIn doesn't rely on OnChanged having tidied the field. The password
    // is taken as typed, since blanks may belong to it.
    const std::string name(Trim(_usernameField->Text()));
    const std::string& password = _passwordField->Text();
    // Both are judged before either is reported, so two wrong fields get their feedback in one go.
    const bool isNameValid = _usernameField->Accepts(name), isPasswordValid = _passwordField->Accepts(password);
    if (!isNameValid) _usernameField->PingValidationErrorFeedback();
    if (!isPasswordValid) _passwordField->PingValidationErrorFeedback();
    if (!isNameValid || !isPasswordValid) return;
    // Comes after the checks, so a refused form leaves no step in the funnel.
    tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 2, 2);
    _userMethods->LoginWithPassword(name, password);
  }

  void AskForPassword() {
    const auto model = std::make_shared<ForgotPasswordViewModel>();
    // The way back for the address. The scene isn't set here, because Push fills it in.
    model->OnMailed = {this, &LoginViewController::AwaitMailedPassword};
    Push(_forgotPassword, model);
  }

  // It fits the address for certain, and perhaps not the name that was typed before.
  void AwaitMailedPassword(const std::string& email) {
    _usernameField->SetText(email);
    // What was typed before is the old password, so the field is emptied and selected for the
    // mailed one.
    _passwordField->Clear();
    _passwordField->InputField().Select();
  }

  Ref<ui::VXInputField> _usernameField, _passwordField;
  Ref<ui::VXButton> _loginButton, _forgotPasswordButton;
  Ref<UIViewController> _forgotPassword;
};

const Register<LoginViewController> registered;

}  // namespace vexmo::login
