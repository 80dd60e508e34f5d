/*
 * Takes an address, asks the server for a new password and reports the outcome in a popup. After a
 * success, closing the popup leads back to the screen before and hands it the address through the
 * OnMailed action of the model. After a failure the player stays on the form.
 */
#include "account/ServerErrorException.h"
#include "login/scenes/LoginMain.h"
#include "login/screens/LoginScreen.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/popups/PopupDisplayerHelper.h"
#include "ui/widgets/buttons/VXButton.h"
#include "ui/widgets/fields/VXInputField.h"

namespace vexmo::login {

// Sends a new password to the player's address.
class ForgotPasswordViewController : public LoginScreen {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override {
    LoginScreen::SetModel(viewModel);
    // The screen has to be shown with a ForgotPasswordViewModel, whose action is taken anew each
    // time.
    _onMailed = ui::ModelAs<ForgotPasswordViewModel>(viewModel)->OnMailed;
    _emailField->Clear();
    OnChanged({});
  }

  void Awake() override {
    LoginScreen::Awake();
    _emailField->SetValidation(&ui::InputFieldValidations::EmailValidation);
    _emailField->InputField().OnValueChanged.Add({this, &ForgotPasswordViewController::OnChanged});
    _emailField->InputField().OnSubmit.Add({this, &ForgotPasswordViewController::OnSubmit});
    _resetPasswordButton->OnClick.Add({this, &ForgotPasswordViewController::Reset});
  }

  static constexpr auto Fields() {
    using V = ForgotPasswordViewController;
    return ExtendFields<LoginScreen>(Field("popups", &V::_popupHelper), Field("email", &V::_emailField),
                                     Field("resetButton", &V::_resetPasswordButton));
  }

 private:
  // Judges the text it is handed and not the field's, so OnChanged({}) in SetModel sets the button
  // as for an empty field.
  void OnChanged(std::string text) { _resetPasswordButton->SetInteractable(_emailField->Accepts(text)); }
  void OnSubmit(std::string) { Reset(); }

  void Reset() {
    const std::string& email = _emailField->Text();
    // A submit comes here past the button, so the address is checked again.
    if (!_emailField->Accepts(email)) return _emailField->PingValidationErrorFeedback();
    Main().Wait().Begin(ui::LoadingTextPosition::Bottom);
    _userMethods->ForgotPassword(email)
        .Then(this,
              [this, email](const account::VexmoUser&) {
                // The address is captured by value: the field may hold something else by the time
                // the popup is closed.
                Tell(Terms::PASSWORD_RECOVERY_EMAIL_SENT(), {this, [this, email] { GoToLogin(email); }});
              })
        .Catch(this,
               [this](const std::exception& failure) {
                 // The cast gives null for an exception of another type, such as a broken
                 // connection might raise, and then the general message is shown. The address is
                 // blamed just for a server error that IsWrongLogin recognises.
                 const auto* refusal = dynamic_cast<const account::ServerErrorException*>(&failure);
                 const bool isUnknown = refusal && account::IsWrongLogin(refusal->Error);
                 Tell(isUnknown ? Terms::PRIVACY_INVALID_EMAIL() : Terms::ERROR_OOPS_MESS());
               })
        .Finally(this, [this] { Main().Wait().End(); });
  }

  // Without a closed action, as after a failure, hiding the popup leads nowhere.
  void Tell(const std::string& message, const Action<>& closed = {}) {
    auto* popup =
        _popupHelper->Show(std::make_shared<ui::GenericPopupData>()->SetInformation(Terms::LOGIN_RESET_PWD(), message));
    if (popup) popup->OnHidden.Add(closed);
  }

  void GoToLogin(const std::string& email) {
    // Back first, so that the receiver of the address is on top again when it fills its fields.
    Navigateback();
    _onMailed(email);
  }

  Ref<ui::PopupDisplayerHelper> _popupHelper;
  Ref<ui::VXInputField> _emailField;
  Ref<ui::VXButton> _resetPasswordButton;
  Action<const std::string&> _onMailed;
};

const Register<ForgotPasswordViewController> registered;

}  // namespace vexmo::login
