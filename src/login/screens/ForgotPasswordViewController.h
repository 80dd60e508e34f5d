/*
 * Declares a form with one address field and a button that can be pressed only while the field
 * accepts the text.
 */
#pragma once

#include "login/screens/LoginScreen.h"
#include "ui/popups/PopupDisplayerHelper.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/fields/VXInputField.h"

namespace vexmo::login {

// Sends a new password to the player's address.
class ForgotPasswordViewController : public LoginScreen {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  void Awake() override;

  static constexpr auto Fields() {
    using V = ForgotPasswordViewController;
    return ExtendFields<LoginScreen>(Field("popups", &V::_popupHelper), Field("email", &V::_emailField),
                                     Field("resetButton", &V::_resetPasswordButton));
  }

 private:
  // Takes its verdict from the text passed in, without reading the field.
  void OnChanged(std::string text) { _resetPasswordButton->SetInteractable(_emailField->Accepts(text)); }
  // A submit doesn't ask whether the button is open, so Reset can't count on that.
  void OnSubmit(std::string) { Reset(); }
  void Reset();
  void Tell(const std::string& message);

  Ref<ui::PopupDisplayerHelper> _popupHelper;
  Ref<ui::VXInputField> _emailField;
  Ref<ui::VXButton> _resetPasswordButton;
};

}  // namespace vexmo::login
