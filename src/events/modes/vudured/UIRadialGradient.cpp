/*
 * Replaces the image's texture at most once a frame, and only after a colour or size change has
 * set the dirty flag.
 */
#include "events/modes/vudured/UIRadialGradient.h"

#include "engine/canvas/Image.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

const RegisterComponent<UIRadialGradient> uiRadialGradient("UIRadialGradient");

void UIRadialGradient::SetGradientColors(const Colour& first, const Colour& second) {
  _color1 = first;
  _color2 = second;
  SetDirty();
}

void UIRadialGradient::LateUpdate() {
  constexpr uint32_t OpaqueBlue = 0xFF0000FF;
  auto* image = GetComponent<RawImage>();
  // The image is checked first, so the flag survives until there is one to fill.
  if (!image || !std::exchange(_isDirty, false)) return;
  const Vector2 size = Transform().Size();
  // A side below one unit still gets one pixel.
  image->SetTexture(std::make_shared<Texture>(Bitmap(std::max(1, int(size.x)), std::max(1, int(size.y)), OpaqueBlue)));
}

}  // namespace vexmo::events
