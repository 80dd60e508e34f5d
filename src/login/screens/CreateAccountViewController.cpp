#include "login/screens/CreateAccountViewController.h"

#include "account/state/VexmoUserStateMethods.h"
#include "engine/core/Strings.h"
#include "login/scenes/LoginMain.h"
#include "services/bus/Broadcaster.h"
#include "social/avatar/catalogue/AvatarSource.h"
#include "social/editor/AvatarEditorViewController.h"
#include "tracking/Tracking.h"

namespace vexmo::login {

using services::Broadcaster;
using services::ScriptLocalization;
using services::UserCosmeticsDataUpdatedMessage;
using ui::InputFieldValidations;

const RegisterComponent<CreateAccountViewController> registered("CreateAccountViewController");

namespace {

using ValidationResult = CreateAccountViewController::ValidationResult;

ValidationResult CheckLength(const std::string& text, size_t shortest, size_t longest) {
  const size_t length = Utf16Length(text);
  if (length == 0) return ValidationResult::FailInvalid;
  if (IsBlank(text)) return ValidationResult::FailIllegalChars;
  if (length < shortest) return ValidationResult::FailTooShort;
  return length > longest ? ValidationResult::FailTooLong : ValidationResult::Success;
}

std::string TextOf(ValidationResult result) {
  switch (result) {
    case ValidationResult::FailTooShort:
      return ScriptLocalization::create_account_err_too_short();
    case ValidationResult::FailTooLong:
      return ScriptLocalization::create_account_err_too_long();
    case ValidationResult::FailIllegalChars:
      return ScriptLocalization::create_account_err_forbidden_chars();
    case ValidationResult::FailInvalid:
      return ScriptLocalization::create_account_err_invalid();
    default:
      return {};
  }
}

}  // namespace

void CreateAccountViewController::Awake() {
  LoginScreen::Awake();
  using Self = CreateAccountViewController;
  const auto setUp = [this](ui::VXInputField& field, bool (*validation)(const std::string&),
                            void (Self::*answer)(std::string)) {
    field.SetValidation(validation);
    field.InputField().OnValueChanged.Add({this, answer});
    field.InputField().OnSubmit.Add({this, &Self::OnSubmit});
  };
  setUp(*_usernameField, &InputFieldValidations::UsernameValidation, &Self::OnUsernameChanged);
  setUp(*_emailField, &InputFieldValidations::EmailValidation, &Self::OnEmailChanged);
  setUp(*_passwordField, &InputFieldValidations::PasswordValidation, &Self::OnPasswordChanged);

  _changeAvatarButton->OnClick.Add({this, &Self::ChangeAvatar});
  _createUserButton->OnClick.Add({this, &Self::Create});
  ShowAvatar(social::AvatarSource::Instance().CreateDefaultAvatarData());

  Broadcaster::Subscribe<UserCosmeticsDataUpdatedMessage>().Do({this, &Self::OnCosmeticsUpdated});
  _userMethods->OnCreateUserFailed.Add({this, &Self::OnCreateUserFailed});
}

void CreateAccountViewController::OnDestroy() {
  Broadcaster::Unsubscribe(this, &CreateAccountViewController::OnCosmeticsUpdated);
  _userMethods->OnCreateUserFailed.Remove({this, &CreateAccountViewController::OnCreateUserFailed});
  LoginScreen::OnDestroy();
}

void CreateAccountViewController::SetModel(const ui::ViewModelRef& viewModel) {
  LoginScreen::SetModel(viewModel);
  for (const auto& field : {_usernameField, _emailField, _passwordField}) field->Clear();
  _usernameValidation = _passwordValidation = ValidationResult::FailEmpty;
  _emailValidation = ValidationResult::Success;
  _debugText->Object().SetActive(false);
  _createUserButton->SetInteractable(false);
}

void CreateAccountViewController::OnUsernameChanged(std::string text) {
  _usernameValidation = CheckLength(text, 3, 16);
  ShowResult(ScriptLocalization::GENERAL_USERNAME, _usernameValidation);
}

void CreateAccountViewController::OnEmailChanged(std::string text) {
  _emailValidation = _emailField->Accepts(text) ? ValidationResult::Success : ValidationResult::FailInvalid;
  ShowResult(ScriptLocalization::GENERAL_EMAIL, _emailValidation);
}

void CreateAccountViewController::OnPasswordChanged(std::string text) {
  _passwordValidation = CheckLength(text, 3, 15);
  ShowResult(ScriptLocalization::GENERAL_PWD, _passwordValidation);
}

void CreateAccountViewController::ShowResult(const services::Term& field, ValidationResult result) {
  _debugText->Object().SetActive(result != ValidationResult::Success);
  _debugText->Content = field() + " " + TextOf(result);
  _createUserButton->SetInteractable(IsComplete());
}

bool CreateAccountViewController::IsComplete() const {
  return _usernameValidation == ValidationResult::Success && _emailValidation == ValidationResult::Success &&
         _passwordValidation == ValidationResult::Success;
}

void CreateAccountViewController::Create() {
  if (!IsComplete()) {
    for (const auto& field : {_usernameField, _emailField, _passwordField})
      if (!field->Accepts(field->Text())) field->PingValidationErrorFeedback();
    return;
  }
  tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 2, 2);
  Main().Wait().Begin(ui::LoadingTextPosition::None);
  account::VexmoUserStateMethods::TemporaryCreateUserCosmeticsData() = _avatar;
  _userMethods->CreateUser(_usernameField->Text(), _passwordField->Text(), _emailField->Text());
}

void CreateAccountViewController::OnCreateUserFailed(const std::exception&) { Main().Wait().End(); }

void CreateAccountViewController::ChangeAvatar() {
  const auto model = std::make_shared<social::AvatarEditorViewModel>();
  model->IsCreateAccount = true;
  model->CosmeticsData = {.AvatarData = _avatar};
  Displayer().ShowView(_avatarEditor, model);
}

void CreateAccountViewController::ShowAvatar(const services::CosmeticsAvatarPublicData& avatar) {
  _avatar = avatar;
  _userAvatar->SetAvatar(avatar, std::nullopt);
}

void CreateAccountViewController::OnCosmeticsUpdated(const UserCosmeticsDataUpdatedMessage& message) {
  if (message.CosmeticsData && message.CosmeticsData->AvatarData) ShowAvatar(*message.CosmeticsData->AvatarData);
}

}  // namespace vexmo::login
