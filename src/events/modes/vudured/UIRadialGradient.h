#pragma once

#include "engine/canvas/Graphic.h"
#include "ui/widgets/looks/CustomColor.h"

namespace vexmo::events {

// Fills the raw image beside it with opaque blue. It keeps its two colours without drawing them.
class UIRadialGradient : public MeshEffect {
 public:
  void SetGradientColors(const ui::CustomColor& tint) { SetGradientColors(tint.Tint1, tint.Tint2); }
  void SetGradientColors(const Colour& first, const Colour& second);
  void SetDirty() { _isDirty = true; }

  void Change(std::span<Vertex>) override {}
  void OnRectChange() override { SetDirty(); }
  void LateUpdate() override;

  static constexpr auto Fields() {
    return FieldTable(Field("color1", &UIRadialGradient::_color1), Field("color2", &UIRadialGradient::_color2));
  }

 private:
  Colour _color1, _color2;
  bool _isDirty = true;
};

}  // namespace vexmo::events
