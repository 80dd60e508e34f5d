#include "privacy/elements/BaseElement.h"

#include "privacy/hub/ZephCenterSettings.h"

namespace vexmo::privacy {

const RegisterComponent<SpaceElement> spaceElement("SpaceElement");

const ZephCenterTheme& BaseElement::Theme() { return ZephCenterSettings::Instance().Theme(); }

}  // namespace vexmo::privacy
