#include "privacy/elements/NavBarElement.h"

#include "privacy/hub/ZephCenter.h"
#include "privacy/navigation/NavigationController.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

void NavBarElement::OnStart() {
  _backButton->OnClick().Add({this, &NavBarElement::Back});
  _doneButton->OnClick().Add({this, &NavBarElement::Close});
}

void NavBarElement::OnEnable() { SetText(Localisation::GetString("zeph_help_center")); }

void NavBarElement::ApplyTheme() {
  WriteTitle(Theme().TitleFontSize, Theme().NavbarForegroundColor);
  SetBackgroundColor(Theme().NavbarBackgroundColor);
  for (const auto& button : {_backButton, _doneButton}) {
    Paint(button->ButtonIcon(), Theme().NavbarForegroundColor);
    button->SetBackgroundColor(Theme().NavbarBackgroundColor);
  }
}

// With the disc behind its arrow.
void NavBarElement::EnableBackButton(bool isEnabled) { _backButton->Object().SetActive(isEnabled); }

void NavBarElement::Back() {
  if (auto* navigation = ZephCenter::HelpCenter().Navigation()) navigation->Pop();
}
void NavBarElement::Close() { ZephCenter::HelpCenter().Close(); }

const Register<NavBarElement> registered;

}  // namespace vexmo::privacy
