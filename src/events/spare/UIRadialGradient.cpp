/*
 * Gives the RawImage on the same object a plain texture of the object's own size. New colours and
 * size changes just set a dirty flag; LateUpdate does the work, so several changes within a frame
 * cost one texture.
 */
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Image.h"
#include "engine/objects/ComponentClass.h"
#include "ui/widgets/looks/CustomColor.h"

namespace vexmo::events {

// Fills the raw image beside it with opaque blue. It keeps its two colours without drawing them.
class UIRadialGradient : public MeshEffect {
 public:
  void SetGradientColors(const ui::CustomColor& tint) { SetGradientColors(tint.Tint1, tint.Tint2); }

  void SetGradientColors(const Colour& first, const Colour& second) {
    _color1 = first;
    _color2 = second;
    SetDirty();
  }

  void SetDirty() { _isDirty = true; }

  void Change(std::span<Vertex>) override {}
  void OnRectChange() override { SetDirty(); }

  void LateUpdate() override {
    // Blue when read as alpha, red, green, blue: FF, 00, 00, FF.
    constexpr uint32_t OpaqueBlue = 0xFF0000FF;
    auto* image = GetComponent<RawImage>();
    // The image is tested first, so without one the flag stays set and the fill waits until there
    // is one.
    if (!image || !std::exchange(_isDirty, false)) return;
    const Vector2 size = Transform().Size();
    // Sizes are cut to whole pixels and kept at 1 or more: 120.7 by 0.4 becomes 120 by 1.
    image->SetTexture(
        std::make_shared<Texture>(Bitmap(std::max(1, int(size.x)), std::max(1, int(size.y)), OpaqueBlue)));
  }

  static constexpr auto Fields() {
    return FieldTable(Field("color1", &UIRadialGradient::_color1), Field("color2", &UIRadialGradient::_color2));
  }

 private:
  Colour _color1, _color2;
  bool _isDirty = true;
};

const Register<UIRadialGradient> registered;

}  // namespace vexmo::events
