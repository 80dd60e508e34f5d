/*
 * Declares the form for a new account, which keeps no verdict between calls: Check builds one
 * Entry per field afresh, and IsComplete sums them up. The avatar is the one choice stored in the
 * screen itself, while the typed texts stay in their fields.
 */
#pragma once

#include "login/screens/LoginScreen.h"
#include "services/bus/Messages.h"
#include "services/texts/ScriptLocalization.h"
#include "social/avatar/UserAvatar.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/fields/VXInputField.h"

namespace vexmo::login {

// A new account with a name, a password and, if the player likes, an address.
class CreateAccountViewController : public LoginScreen {
 public:
  // FailEmpty is kept apart from FailTooShort so that an untouched field can hold back the button
  // without a complaint.
  enum class ValidationResult { Success, FailEmpty, FailTooShort, FailTooLong, FailIllegalChars, FailInvalid };

  void SetModel(const ui::ViewModelRef& viewModel) override;

  void Awake() override;
  void OnDestroy() override;

  static constexpr auto Fields() {
    using V = CreateAccountViewController;
    // The names differ from the members in places: "message" is _debugText and "createButton" is
    // _createUserButton.
    return ExtendFields<LoginScreen>(
        Field("username", &V::_usernameField), Field("email", &V::_emailField), Field("password", &V::_passwordField),
        Field("changeAvatarButton", &V::_changeAvatarButton), Field("createButton", &V::_createUserButton),
        Field("avatar", &V::_userAvatar), Field("avatarEditor", &V::_avatarEditor), Field("message", &V::_debugText));
  }

 private:
  struct Entry {
    Ref<ui::VXInputField> field;
    // A term and not a finished text: it is called when the message is built, and so gives the
    // wording of that moment.
    services::Term name;
    ValidationResult result;
  };

  std::array<Entry, 3> Check() const;
  bool IsComplete() const;
  void OnChanged(std::string);
  void OnSubmit(std::string) { Create(); }
  void Create();
  void OnCreateUserFailed(const std::exception&);
  void ChangeAvatar();
  void ShowAvatar(const services::CosmeticsAvatarPublicData& avatar);
  void OnCosmeticsUpdated(const services::UserCosmeticsDataUpdatedMessage& message);

  Ref<ui::VXInputField> _usernameField, _emailField, _passwordField;
  Ref<ui::VXButton> _changeAvatarButton, _createUserButton;
  Ref<social::UserAvatar> _userAvatar;
  Ref<UIViewController> _avatarEditor;
  Ref<Text> _debugText;
  // Set by ShowAvatar together with the picture, so what Create sends is what the player sees.
  services::CosmeticsAvatarPublicData _avatar;
};

}  // namespace vexmo::login
