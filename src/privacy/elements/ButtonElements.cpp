/*
 * Implements the help centre's buttons, from the plain ones that only take colours to those for
 * contacting support and copying the user id. The two with an action write their text when enabled
 * and act through the help centre or the clipboard.
 */
#include "privacy/elements/ButtonElements.h"

#include "platform/Clipboard.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/hub/ZephCenterSettings.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

const RegisterComponent<ButtonElement> buttonElement("ButtonElement");
// Registered under a name that differs from the class: "GenericButtonElement".
const RegisterComponent<GenericButton> genericButton("GenericButtonElement");
const RegisterComponent<CategoryButtonElement> categoryButton("CategoryButtonElement");
const RegisterComponent<LikeButton> likeButton("LikeButton");
const RegisterComponent<ContactButtonElement> contactButton("ContactButtonElement");
const RegisterComponent<UserIdElement> userId("UserIdElement");

void ButtonElement::PaintButton(const vexmo::Colour& foreground, const vexmo::Colour& background) {
  WriteTitle(Theme().ButtonFontSize, foreground);
  Paint(_buttonIcon, foreground);
  Paint(_actionIcon, foreground);
  SetBackgroundColor(background);
}

void ButtonElement::ApplyTheme() {
  PaintButton(Theme().GenericButtonForegroundColor, Theme().GenericButtonBackgroundColor);
}

void GenericButton::ApplyTheme() {
  // Takes the larger role of a title: its font size and the general foreground, with the icons
  // left unpainted.
  WriteTitle(Theme().TitleFontSize, Theme().GenericElementForegroundColor);
  SetBackgroundColor(Theme().GenericButtonBackgroundColor);
}

void ContactButtonElement::ApplyTheme() {
  // Unlike PaintButton, this leaves the icons in their own colours.
  WriteTitle(Theme().ButtonFontSize, Theme().GenericButtonForegroundColor);
  SetBackgroundColor(Theme().GenericButtonBackgroundColor);
}

void ContactButtonElement::OnEnable() { SetText(Localisation::GetString("contact_us")); }

void ContactButtonElement::Contact() {
  // The event is sent before support is opened.
  ZephCenter::TriggerEvent({"Contact", ZephCenterEventType::Interaction});
  ZephCenter::HelpCenter().ContactSupport();
}

void UserIdElement::OnEnable() {
  // Brings back the copy icon, which Copy replaces, each time the element is enabled.
  ButtonIcon()->SetSprite(_clipboardCopyIcon);
  SetText(fmt::format("Id:  {}", ZephCenterSettings::Instance().UserId));
}

void UserIdElement::Copy() {
  // Copies the bare number without the label: for the id 42 the screen shows "Id:  42" and the
  // clipboard gets "42".
  platform::Clipboard::Get().SetText(std::to_string(ZephCenterSettings::Instance().UserId));
  ButtonIcon()->SetSprite(_clipboardCopiedIcon);
}

}  // namespace vexmo::privacy
