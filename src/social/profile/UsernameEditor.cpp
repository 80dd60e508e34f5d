#include "social/profile/UsernameEditor.h"

#include "account/LocalPlayer.h"
#include "account/VexmoUserExtensions.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "social/profile/AccountUpdate.h"

namespace vexmo::social {

void UsernameEditor::Awake() {
  _usernameInput->SetValidation(&ui::InputFieldValidations::UsernameValidation);
  InputField& field = _usernameInput->InputField();
  field.ContentType = ContentType::Alphanumeric;
  field.OnSelected.Add({this, &UsernameEditor::OnUserNameEdit});
  field.OnKeyboardStatusChanged.Add({this, [this](KeyboardStatus status) {
                                       if (status == KeyboardStatus::Cancelled) SetUsername(_username);
                                     }});
  field.OnEndEdit.Add({this, &UsernameEditor::OnUsernameEdited});
}

void UsernameEditor::SetUsername(const std::string& username) {
  _username = username;
  _usernameInput->SetText(_username);
  _usernameInput->HideValidationIcon();
  _usernameEditIcon->SetActive(true);
}

void UsernameEditor::FollowUsername(const std::string& username) {
  if (username != _username && !_usernameInput->InputField().IsSelected()) SetUsername(username);
}

void UsernameEditor::OnUserNameEdit() {
  _usernameEditIcon->SetActive(false);
  if (account::VexmoUserExtensions::IsGuest()) _usernameInput->Clear();  // nobody can choose a name like that
}

void UsernameEditor::OnUsernameEdited(std::string typed) {
  if (!_usernameInput->Accepts(typed) || typed == _username) return SetUsername(_username);
  _usernameInput->HideValidationIcon();
  UpdateAccount(*this, typed, account::UserData().GetEmail().value_or(""))
      .Then([](const account::VexmoUser&) { services::Broadcaster::Publish(services::UserLiveDataUpdatedMessage()); })
      .Then(this,
            [this](const account::VexmoUser& user) {
              SetUsername(user.username.value_or(""));
              OnRenamed(_username);
            })
      .Catch(this, [this](const std::exception&) { SetUsername(_username); });
}

const Register<UsernameEditor> registered;

}  // namespace vexmo::social
