#include "privacy/elements/FooterBarElement.h"

#include "engine/core/ProcessWide.h"
#include "privacy/texts/Localisation.h"
#include "privacy/texts/StringExtension.h"

namespace vexmo::privacy {

namespace {

struct Footers {
  bool areAlwaysVisible = false;
};

}  // namespace

void FooterBarElement::Show(bool isAlwaysVisible) {
  ProcessWide<Footers>().areAlwaysVisible = isAlwaysVisible;
  BaseElement::Show();
}

void FooterBarElement::Hide() {
  if (!ProcessWide<Footers>().areAlwaysVisible) BaseElement::Hide();
}

void FooterBarElement::OnEnable() {
  SetTitleText(Localisation::GetString("contact_us"));
  SetBodyText(Localisation::GetString("contact_us_description"));
}

void FooterBarElement::SetTitleText(const std::string& html) {
  _titleText->SetText(StringExtension::ConvertHtmlTags(html));
}
void FooterBarElement::SetBodyText(const std::string& html) {
  _bodyText->SetText(StringExtension::ConvertHtmlTags(html));
}

const Register<FooterBarElement> registered;

}  // namespace vexmo::privacy
