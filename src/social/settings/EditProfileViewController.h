#pragma once

#include "account/VexmoUser.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/fields/VXInputField.h"

namespace vexmo::social {

// For a guest who makes an account on the way to something else.
struct EditProfileViewModel : ui::IViewModel {
  Action<> OnSaved;
};

// Changes the name, the address and the password of the account.
class EditProfileViewController : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  bool AreFieldsValid() const override;
  void ValidateForm(const std::string& = {}) override;
  void Awake() override;

  static constexpr auto Fields() {
    using E = EditProfileViewController;
    return ExtendFields<UIViewController>(Field("username", &E::_username), Field("email", &E::_email),
                                          Field("password", &E::_password), Field("confirmation", &E::_confirmation),
                                          Field("save", &E::_saveButton));
  }

 private:
  using Entry = std::array<std::string, 3>;  // name, address and password

  bool HasChanges() const;
  Entry Typed() const;
  bool CanSave() const;
  void OnSaveClick();
  static account::VexmoUser AccountToShow();
  void FollowAccount();

  Ref<ui::VXInputField> _username, _email, _password, _confirmation;
  Ref<ui::VXButton> _saveButton;
  Action<> _onSaved;
  account::VexmoUser _shown;   // whose name and address the fields began with
  std::optional<Entry> _sent;  // and not answered yet
};

}  // namespace vexmo::social
