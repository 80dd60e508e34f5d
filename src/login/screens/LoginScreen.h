#pragma once

#include "account/VexmoUserMethods.h"
#include "login/languages/LanguageIcon.h"
#include "login/screens/LoginMainSubViewModel.h"
#include "ui/displayers/UIStackDisplayer.h"

namespace vexmo::login {

// What the login screens share: the account module, the way back to the login scene, and the flag that leads to another
// language.
class LoginScreen : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  void Awake() override;

  static constexpr auto Fields() {
    return ExtendFields<UIViewController>(Field("userMethods", &LoginScreen::_userMethods),
                                          Optional("countryButton", &LoginScreen::_countryButton),
                                          Optional("chooseCountry", &LoginScreen::_chooseCountry));
  }

 protected:
  LoginMain& Main() const { return *_model->Main; }
  void TrackTap(const std::string& element) const;
  // On the stack that this screen lies on.
  void Push(const Ref<UIViewController>& view,
            const std::shared_ptr<LoginMainSubViewModel>& model = std::make_shared<LoginMainSubViewModel>()) const;
  ui::UIStackDisplayer& Displayer() const { return dynamic_cast<ui::UIStackDisplayer&>(*ParentDisplayer()); }

  Ref<account::VexmoUserMethods> _userMethods;
  Ref<LanguageIcon> _countryButton;
  std::shared_ptr<LoginMainSubViewModel> _model;

 private:
  void ShowFlag();
  void ChooseLanguage();

  Ref<UIViewController> _chooseCountry;
};

}  // namespace vexmo::login
