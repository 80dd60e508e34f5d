#pragma once

#include <optional>
#include <string_view>

#include "engine/core/Geometry.h"

namespace vexmo {

// The named colours and text styles of assets/look. A colour may carry its opacity in percent: "White/20".
class Palette {
 public:
  static Colour Named(std::string_view name);  // throws for one that isn't there
  static std::optional<Colour> Find(std::string_view name);
  // Ink or white, whichever is easier to read on this ground.
  static Colour TextOn(const Colour& ground);

  // The settings of a text, with those of the "style" that it names where it has none of its own.
  static Json WithStyle(Json settings);
};

// Of two colours, from 1 for equal ones to 21 for black and white.
float Contrast(const Colour& one, const Colour& other);

}  // namespace vexmo
