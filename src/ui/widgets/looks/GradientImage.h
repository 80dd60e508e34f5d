#pragma once

#include "engine/canvas/Graphic.h"

namespace vexmo::ui {

// Paints two colours over the image beside it, in place of its own.
class GradientImage : public MeshEffect {
 public:
  const Colour& Color1() const { return _colorLeft; }
  const Colour& Color2() const { return _colorRight; }
  void SetGradientColors(const Colour& first, const Colour& second) {
    _colorLeft = first;
    _colorRight = second;
  }

  void Change(std::span<Vertex>) override {}

  static constexpr auto Fields() {
    return FieldTable(Field("color1", &GradientImage::_colorLeft), Field("color2", &GradientImage::_colorRight));
  }

 protected:
  void Paint(Vertex& vertex, float share) const {
    vertex.colour = Mix(_colorRight, _colorLeft, std::clamp(share, 0.f, 1.f));
  }

 private:
  Colour _colorLeft;
  Colour _colorRight;
};

// From the pivot's left to the right edge.
class GradientImageX : public GradientImage {
 public:
  void Change(std::span<Vertex> vertices) override;
};

// From the top edge down to the pivot.
class GradientImageY : public GradientImage {
 public:
  void Change(std::span<Vertex> vertices) override;
};

}  // namespace vexmo::ui
