/*
 * Implements the button that opens support, with its localised text and its own colouring.
 */
#include "privacy/elements/ContactButtonElement.h"

#include "privacy/hub/ZephCenter.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

void ContactButtonElement::ApplyTheme() {
  // Paints the title and the background only; PaintButton would also recolour the icons.
  WriteTitle(Theme().ButtonFontSize, Theme().GenericButtonForegroundColor);
  SetBackgroundColor(Theme().GenericButtonBackgroundColor);
}

void ContactButtonElement::OnEnable() { SetText(Localisation::GetString("contact_us")); }

void ContactButtonElement::Contact() {
  // Reported before the call that opens support.
  ZephCenter::TriggerEvent({"Contact", ZephCenterEventType::Interaction});
  ZephCenter::HelpCenter().ContactSupport();
}

const Register<ContactButtonElement> registered;

}  // namespace vexmo::privacy
