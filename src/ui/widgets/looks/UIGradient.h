#pragma once

#include "engine/canvas/Graphic.h"
#include "ui/widgets/looks/CustomColor.h"

namespace vexmo::ui {

// Lays two colours over the graphic beside it, along an angle: at 0 the first is at the top, at 90 at the right edge.
class UIGradient : public MeshEffect {
 public:
  const Colour& Color1() const { return _color1; }
  const Colour& Color2() const { return _color2; }
  void SetGradientColors(const CustomColor& tint) { SetGradientColors(tint.Tint1, tint.Tint2); }
  void SetGradientColors(const Colour& first, const Colour& second) {
    _color1 = first;
    _color2 = second;
  }

  void Change(std::span<Vertex> vertices) override;

  static constexpr auto Fields() {
    using G = UIGradient;
    return FieldTable(Field("color1", &G::_color1), Field("color2", &G::_color2), Field("angle", &G::_angle),
                      Field("ignoreRatio", &G::_ignoreRatio));
  }

 private:
  Colour _color1;
  Colour _color2;
  float _angle = 0;  // degrees
  bool _ignoreRatio = true;
};

}  // namespace vexmo::ui
