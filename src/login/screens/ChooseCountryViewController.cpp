/*
 * Previews a language while the player picks flags, and settles it when the screen closes. Each
 * pick changes the current texts at once, but _persistedLanguage changes only in Save, and hiding
 * the screen always applies that one.
 */
#include "login/screens/ChooseCountryViewController.h"

#include "login/scenes/LoginMain.h"
#include "login/screens/LoginMainSubViewModel.h"
#include "services/texts/Localisation.h"

namespace vexmo::login {

using services::Localisation;
using services::VXLanguage;

void ChooseCountryViewController::Awake() {
  using Self = ChooseCountryViewController;
  _persistedLanguage = Localisation::CurrentLanguage();
  _saveButton->OnClick.Add({this, &Self::Save});
  _flagGrid->OnLanguageChanged.Add({this, &Self::Preview});
  OnWillShow.Add({this, &Self::ResetGrid});
  OnShown.Add({this, &Self::AnimateGrid});
  // Runs after a save too, and then sets the language just saved.
  OnWillHide.Add({this, &Self::RestoreLanguage});
}

void ChooseCountryViewController::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<LoginMainSubViewModel>(viewModel);
  // Without a model of this type the back button stays enabled.
  DisableAndroidBackNavigation = model && model->DisableBackButton;
  if (DisableAndroidBackNavigation)
    Header()->DisableBackButton();
  else
    Header()->EnableBackButton();
}

void ChooseCountryViewController::ResetGrid() {
  _flagGrid->ResetLayout();
  _flagGrid->SelectedLanguage = services::VXLanguageHelper::GetCurrentLanguage();  // for a save before they are in
}

void ChooseCountryViewController::Preview(VXLanguage language) {
  Localisation::SetCurrentLanguage(std::string(NameOf(language)));
}

void ChooseCountryViewController::RestoreLanguage() { Localisation::SetCurrentLanguage(_persistedLanguage); }

void ChooseCountryViewController::Save() {
  // Has to be set before Navigateback, or RestoreLanguage would bring the old texts back as the
  // screen hides.
  _persistedLanguage = NameOf(_flagGrid->SelectedLanguage);
  services::VXLanguageHelper::SetLocale(_flagGrid->SelectedLanguage);
  Navigateback();
}

const Register<ChooseCountryViewController> registered;

}  // namespace vexmo::login
