#include "social/settings/EditProfileViewController.h"

#include "account/LocalPlayer.h"
#include "account/VexmoUserExtensions.h"
#include "services/texts/Localisation.h"
#include "social/profile/AccountUpdate.h"
#include "ui/overlays/LoadingOverlay.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::social {

using account::VexmoUserExtensions;
using ui::InputFieldValidations;

void EditProfileViewController::Awake() {
  _username->SetValidation(&InputFieldValidations::UsernameValidation);
  _email->SetValidation(&InputFieldValidations::EmailValidation);
  _password->SetValidation(&InputFieldValidations::PasswordValidation);
  _confirmation->SetValidation(&InputFieldValidations::PasswordValidation);
  for (const auto& field : {_username, _email, _password, _confirmation})
    field->InputField().OnValueChanged.Add({this, [this](const std::string&) { ValidateForm(); }});
  _confirmation->InputField().OnSubmit.Add({this, [this](const std::string&) { OnSaveClick(); }});
  _saveButton->OnClick.Add({this, &EditProfileViewController::OnSaveClick});
  OnRefresh.Add({this, &EditProfileViewController::FollowAccount});
}

// Nobody can choose a name like a guest's.
account::VexmoUser EditProfileViewController::AccountToShow() {
  account::VexmoUser user = VexmoUserExtensions::GetLocalUser();
  if (VexmoUserExtensions::IsGuest()) user.username = "";
  return user;
}

void EditProfileViewController::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<EditProfileViewModel>(viewModel);
  _shown = AccountToShow();
  _onSaved = model ? model->OnSaved : nullptr;
  _username->Object().SetActive(!model || _onSaved);
  _username->SetText(_onSaved ? "" : _shown.username.value_or(""));
  _email->SetText(_shown.email.value_or(""));
  _password->SetText("");
  _confirmation->SetText("");
  ValidateForm();
}

// Another device may have changed it. What the player has typed here stays, also when the server refuses it.
void EditProfileViewController::FollowAccount() {
  if (_sent) return;
  const auto before = std::exchange(_shown, AccountToShow());
  const auto follow = [](ui::VXInputField& field, const std::string& old, const std::string& now) {
    if (now != old && field.Text() == old) field.SetText(now);
  };
  follow(*_username, before.username.value_or(""), _shown.username.value_or(""));
  follow(*_email, before.email.value_or(""), _shown.email.value_or(""));
}

bool EditProfileViewController::HasChanges() const {
  const account::VexmoUser user = VexmoUserExtensions::GetLocalUser();
  return _email->Text() != user.email.value_or("") || _username->Text() != user.username.value_or("") ||
         !_password->IsEmpty();
}

bool EditProfileViewController::AreFieldsValid() const {
  const bool keepsPassword = _password->IsEmpty() && _confirmation->IsEmpty();
  const bool keepsEmail = _email->Text() == VexmoUserExtensions::GetLocalUser().email.value_or("");
  // With neither of them a new account couldn't be opened on another device.
  const bool hasWayIn = !_onSaved || !_email->IsEmpty() || !keepsPassword;
  return _username->IsValid && (_email->IsValid || keepsEmail) && (keepsPassword || _confirmation->IsValid) &&
         hasWayIn && HasChanges();
}

void EditProfileViewController::ValidateForm(const std::string&) {
  _confirmation->ValueChangedHandler(_confirmation->Text());  // it depends on the password too
  _saveButton->SetInteractable(CanSave());
}

EditProfileViewController::Entry EditProfileViewController::Typed() const {
  return {_username->Text(), _email->Text(), _password->Text()};
}

bool EditProfileViewController::CanSave() const { return AreFieldsValid() && Typed() != _sent; }

void EditProfileViewController::OnSaveClick() {
  if (!CanSave()) return;
  const Entry entry = Typed();
  _sent = entry;
  ValidateForm();
  const auto& [username, email, password] = entry;
  ui::LoadingOverlay::While(UpdateAccount(*this, username, email, password))
      .Then([saved = _onSaved](const account::VexmoUser&) {  // the player may have left this form
        ui::ShowNotice(services::Localisation::Text("settings_saved"), true);
        saved();
      })
      .Then(this,
            [this, entry](const account::VexmoUser&) {
              if (Typed() == entry) Navigateback();  // else the player has gone on typing
            })
      .Finally(this, [this, entry] {
        if (_sent == entry) _sent.reset();
        ValidateForm();
      });
}

const Register<EditProfileViewController> registered;

}  // namespace vexmo::social
