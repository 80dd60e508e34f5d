/*
 * Lets the local player change their name in place. Selecting the field starts the edit, and
 * ending it either sends the name to UpdateAccount or shows a notice. Show then brings back the
 * name stored in the account, so the field never becomes the source of the name.
 */
#include "social/profile/UsernameEditor.h"

#include "account/LocalPlayer.h"
#include "account/VexmoUserExtensions.h"
#include "services/texts/ScriptLocalization.h"
#include "social/profile/AccountUpdate.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::social {

void UsernameEditor::Awake() {
  _usernameInput->SetValidation(&ui::InputFieldValidations::UsernameValidation);
  InputField& field = _usernameInput->InputField();
  field.ContentType = ContentType::Alphanumeric;
  field.OnSelected.Add({this, &UsernameEditor::OnUserNameEdit});
  field.OnKeyboardStatusChanged.Add({this, [this](KeyboardStatus status) {
                                       if (status == KeyboardStatus::Cancelled) Show();
                                     }});
  field.OnEndEdit.Add({this, &UsernameEditor::OnUsernameEdited});
}

void UsernameEditor::Show() {
  // Leaves a selected field alone, so a call during typing doesn't overwrite the text.
  if (_usernameInput->InputField().IsSelected()) return;
  _usernameInput->SetText(account::UserData().GetUsername().value_or(""));
  _usernameInput->HideValidationIcon();
  _usernameEditIcon->SetActive(true);
}

void UsernameEditor::OnUserNameEdit() {
  _usernameEditIcon->SetActive(false);
  if (account::VexmoUserExtensions::IsGuest()) _usernameInput->Clear();  // nobody can choose a name like that
}

void UsernameEditor::OnUsernameEdited(std::string typed) {
  // An empty or unchanged entry is dropped without a notice. If no name is stored yet, any typed
  // text counts as a change.
  if (!typed.empty() && typed != account::UserData().GetUsername()) {
    // The stored email goes along unchanged, because UpdateAccount takes both values.
    if (_usernameInput->Accepts(typed))
      UpdateAccount(*this, typed, account::UserData().GetEmail().value_or(""));
    else  // the field takes no other wrong name
      ui::ShowNotice(Terms::GENERAL_USERNAME() + " " + Terms::create_account_err_too_short(), true);
  }
  // Runs after every outcome, so a refused entry doesn't stay in the field.
  Show();
}

const Register<UsernameEditor> registered;

}  // namespace vexmo::social
