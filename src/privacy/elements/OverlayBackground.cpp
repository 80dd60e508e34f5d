#include "privacy/elements/OverlayBackground.h"

#include "privacy/hub/ZephCenterSettings.h"

namespace vexmo::privacy {

void OverlayBackground::SetColor(const Colour& colour) {
  _colorOverride = colour;
  if (_image) _image->SetColour(colour);
}

void OverlayBackground::Start() {
  if (!_image) _image = GetComponent<Image>();
  if (_image) _image->SetColour(_colorOverride.value_or(ZephCenterSettings::Instance().Theme().OverlayBackgroundColor));
}

const Register<OverlayBackground> registered;

}  // namespace vexmo::privacy
