/*
 * Looks the theme up in the settings at each call, so no element keeps a copy.
 */
#include "privacy/elements/BaseElement.h"

#include "privacy/hub/ZephCenterSettings.h"

namespace vexmo::privacy {

const ZephCenterTheme& BaseElement::Theme() { return ZephCenterSettings::Instance().Theme(); }

const Register<SpaceElement> registered;

}  // namespace vexmo::privacy
