/*
 * Implements the bars of the help centre: the navigation at the top, the links to social pages,
 * and the footer with its contact texts. The bars connect their buttons when they start and fetch
 * localised texts when enabled. Footers share one process-wide flag that decides whether Hide has
 * any effect.
 */
#include "privacy/elements/BarElements.h"

#include "engine/core/ProcessWide.h"
#include "platform/AddressOpener.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/hub/ZephCenterSettings.h"
#include "privacy/navigation/NavigationController.h"
#include "privacy/texts/Localisation.h"
#include "privacy/texts/StringExtension.h"

namespace vexmo::privacy {

// The string is the name that the component is registered under.
const RegisterComponent<NavBarElement> navBarElement("NavBarElement");
const RegisterComponent<SocialBarElement> socialBarElement("SocialBarElement");
const RegisterComponent<FooterBarElement> footerBarElement("FooterBarElement");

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
  // Without a navigation controller the button does nothing.
  if (auto* navigation = ZephCenter::HelpCenter().Navigation()) navigation->Pop();
}
void NavBarElement::Close() { ZephCenter::HelpCenter().Close(); }

void SocialBarElement::OnStart() {
  // Connects one button to one address. The address is passed as a pointer to a settings member
  // and read at the click, so a value that changes after the start is still picked up.
  const auto lead = [this](const Ref<GenericButton>& button, const char* name,
                           std::string ZephCenterSocialSettings::*address) {
    button->OnClick().Add({this, [name, address] {
                             ZephCenter::TriggerEvent({name, ZephCenterEventType::Interaction});
                             platform::AddressOpener::Get().Open(ZephCenterSettings::Instance().SocialSettings.*
                                                                 address);
                           }});
  };
  lead(_twitterButton, "Twitter", &ZephCenterSocialSettings::twitterProfileAddress);
  lead(_facebookButton, "Facebook", &ZephCenterSocialSettings::facebookProfileAddress);
  lead(_websiteButton, "Website", &ZephCenterSocialSettings::websiteAddress);
}

namespace {
// One instance serves the whole process, so the flag applies to footers other than the one that
// set it.
struct Footers {
  bool areAlwaysVisible = false;
};
}  // namespace

void FooterBarElement::Show(bool isAlwaysVisible) {
  // Each call overwrites the flag: after Show(true) no footer hides, until some footer is shown
  // with false.
  ProcessWide<Footers>().areAlwaysVisible = isAlwaysVisible;
  BaseElement::Show();
}

void FooterBarElement::Hide() {
  if (!ProcessWide<Footers>().areAlwaysVisible) BaseElement::Hide();
}

void FooterBarElement::OnEnable() {
  // Runs at each enabling, so custom texts set earlier are replaced by the default ones.
  SetTitleText(Localisation::GetString("contact_us"));
  SetBodyText(Localisation::GetString("contact_us_description"));
}

void FooterBarElement::SetTitleText(const std::string& html) {
  _titleText->SetText(StringExtension::ConvertHtmlTags(html));
}
void FooterBarElement::SetBodyText(const std::string& html) {
  _bodyText->SetText(StringExtension::ConvertHtmlTags(html));
}

}  // namespace vexmo::privacy
