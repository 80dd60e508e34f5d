/*
 * Gives the login screens their flag, their tracking of taps and their way to further screens. The
 * login scene is reached through _model, so SetModel has to come before Main or Push.
 */
#include "login/screens/LoginScreen.h"

#include "login/scenes/LoginMain.h"
#include "tracking/Tracking.h"

namespace vexmo::login {

void LoginScreen::Awake() {
  OnWillShow.Add({this, &LoginScreen::ShowFlag});
  if (_countryButton) _countryButton->OnTapped.Add({this, &LoginScreen::ChooseLanguage});
}

void LoginScreen::SetModel(const ui::ViewModelRef& viewModel) {
  _model = ui::ModelAs<LoginMainSubViewModel>(viewModel);
}

void LoginScreen::ShowFlag() {
  if (_countryButton) _countryButton->SetFlag();
}

void LoginScreen::ChooseLanguage() { Push(_chooseCountry); }

void LoginScreen::TrackTap(const std::string& element) const {
  tracking::Tracking::TrackGuiInteraction(GetTag(), {}, element);
}

void LoginScreen::Push(const Ref<UIViewController>& view, const std::shared_ptr<LoginMainSubViewModel>& model) const {
  // The pushed screen finds the scene in its own model, so this precedes ShowView.
  model->Main = Main();
  Displayer().ShowView(view, model);
}

}  // namespace vexmo::login
