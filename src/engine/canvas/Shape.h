#pragma once

#include <array>
#include <optional>

#include "engine/screen/Painter.h"

namespace vexmo {

// Of the four corners, from the upper left one clockwise. In files: one number, four, or "full" for half the height.
struct Radii {
  std::array<float, 4> corners = {0, 0, 0, 0};

  static constexpr float Full = 1e6f;
  friend bool operator==(const Radii&, const Radii&) = default;
};
void ReadJson(const Json& json, Radii& radii);
void WriteJson(Json& json, const Radii& radii);

// In files: its settings, or true for the one that lifts every card.
struct Shadow {
  Vector2 offset = {0, -10};
  float softness = 14;
  vexmo::Colour colour = {0, 0, 0, 0.22f};

  friend bool operator==(const Shadow&, const Shadow&) = default;
};
void ReadJson(const Json& json, Shadow& shadow);
void WriteJson(Json& json, const Shadow& shadow);

// A panel that needs no art: drawn once for its settings and kept.
struct Shape {
  Radii radius;
  vexmo::Colour colour;
  std::vector<vexmo::Colour> gradient;  // two, in place of the colour
  float angle = 0;                      // of the gradient: 0 runs to the right, 90 down
  float border = 0;                     // inside the edge
  vexmo::Colour borderColour;
  std::optional<Shadow> shadow;

  static constexpr auto Fields() {
    return FieldTable(Field("radius", &Shape::radius), Field("colour", &Shape::colour),
                      Field("gradient", &Shape::gradient), Field("angle", &Shape::angle),
                      Field("border", &Shape::border), Field("borderColour", &Shape::borderColour),
                      Field("shadow", &Shape::shadow));
  }
  friend bool operator==(const Shape&, const Shape&) = default;
};

// A texture ready to be stretched over a rectangle.
struct DrawnPicture {
  TextureRef texture;
  Borders borders;  // in pixels, the margin included
  Borders margin;   // how far it reaches beyond the rectangle, in units
  float density = 1;

  Rect Area(const Rect& own) const {
    return {own.x - margin.left, own.y - margin.bottom, own.width + margin.left + margin.right,
            own.height + margin.top + margin.bottom};
  }
};
// For a rectangle of this size at this many pixels a unit. A whole one isn't made to be sliced.
DrawnPicture DrawShape(const Shape& shape, Vector2 size, float density, bool isWhole = false);

}  // namespace vexmo
