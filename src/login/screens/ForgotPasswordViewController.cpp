#include "login/screens/ForgotPasswordViewController.h"

#include "login/scenes/LoginMain.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::login {

using services::ScriptLocalization;

const RegisterComponent<ForgotPasswordViewController> registered("ForgotPasswordViewController");

void ForgotPasswordViewController::Awake() {
  LoginScreen::Awake();
  _emailField->SetValidation(&ui::InputFieldValidations::EmailValidation);
  _emailField->InputField().OnValueChanged.Add({this, &ForgotPasswordViewController::OnChanged});
  _emailField->InputField().OnSubmit.Add({this, &ForgotPasswordViewController::OnSubmit});
  _resetPasswordButton->OnClick.Add({this, &ForgotPasswordViewController::Reset});
}

void ForgotPasswordViewController::SetModel(const ui::ViewModelRef& viewModel) {
  LoginScreen::SetModel(viewModel);
  _emailField->Clear();
  OnChanged({});
}

void ForgotPasswordViewController::Reset() {
  const std::string& email = _emailField->Text();
  if (!_emailField->Accepts(email)) return _emailField->PingValidationErrorFeedback();
  Main().Wait().Begin(ui::LoadingTextPosition::Bottom);
  _userMethods->ForgotPassword(email)
      .Then(this, [this](const account::VexmoUser&) { Tell(ScriptLocalization::PASSWORD_RECOVERY_EMAIL_SENT()); })
      .Catch(this, [this](const std::exception&) { Tell(ScriptLocalization::PRIVACY_INVALID_EMAIL()); })
      .Finally(this, [this] { Main().Wait().End(); });
}

void ForgotPasswordViewController::Tell(const std::string& message) {
  _popupHelper->Show(
      std::make_shared<ui::GenericPopupData>()->SetInformation(ScriptLocalization::LOGIN_RESET_PWD(), message));
}

}  // namespace vexmo::login
