#include "social/profile/UsernameEditor.h"

#include "account/LocalPlayer.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "social/profile/UpdateFailure.h"
#include "ui/overlays/LoadingOverlay.h"

namespace vexmo::social {

const RegisterComponent<UsernameEditor> usernameEditor("UsernameEditor");

void UsernameEditor::Awake() {
  _usernameInput->SetValidation(&ui::InputFieldValidations::UsernameValidation);
  InputField& field = _usernameInput->InputField();
  field.ContentType = ContentType::Alphanumeric;
  field.OnSelected.Add({this, &UsernameEditor::OnUserNameEdit});
  field.OnEndEdit.Add({this, &UsernameEditor::OnUsernameEdited});
}

void UsernameEditor::SetUsername(const std::string& username) {
  _username = username;
  _usernameInput->SetText(_username);
  _usernameInput->HideValidationIcon();
  _usernameEditIcon->SetActive(true);
}

void UsernameEditor::OnUsernameEdited(std::string typed) {
  if (!_usernameInput->Accepts(typed) || typed == _username) return SetUsername(_username);
  _usernameInput->HideValidationIcon();
  auto& users = account::UserMethods();
  ui::LoadingOverlay::While(users.UpdateUser(typed, users.UserData().GetEmail().value_or(""), ""))
      .Then([](const account::VexmoUser&) { services::Broadcaster::Publish(services::UserLiveDataUpdatedMessage()); })
      .Then(this,
            [this](const account::VexmoUser& user) {
              SetUsername(user.username.value_or(""));
              OnRenamed(_username);
            })
      .Catch(this, [this, typed](const std::exception& failure) { OnRefused(failure, typed); });
}

void UsernameEditor::OnRefused(const std::exception& failure, const std::string& typed) {
  SetUsername(_username);
  ShowUpdateFailure(failure, typed);
}

}  // namespace vexmo::social
