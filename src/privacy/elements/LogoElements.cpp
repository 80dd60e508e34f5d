#include "privacy/elements/LogoElements.h"

#include "privacy/hub/ZephCenterSettings.h"

namespace vexmo::privacy {

const RegisterComponent<LogoElement> logoElement("LogoElement");
const RegisterComponent<LogoSelector> logoSelector("LogoSelector");
const RegisterComponent<OverlayBackground> overlayBackground("OverlayBackground");

void LogoSelector::Awake() {
  _image->SetSprite(ZephCenterSettings::Instance().GetCompany() == Company::Partner ? _partnerLogo : _logo);
}

void OverlayBackground::SetColor(const Colour& colour) {
  _colorOverride = colour;
  if (_image) _image->SetColour(colour);
}

void OverlayBackground::Start() {
  if (!_image) _image = GetComponent<Image>();
  if (_image)
    _image->SetColour(_colorOverride.value_or(ZephCenterSettings::Instance().Theme().OverlayBackgroundColor));
}

}  // namespace vexmo::privacy
