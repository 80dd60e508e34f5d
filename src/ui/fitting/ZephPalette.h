/*
 * Named colours as compile-time constants, with each channel a share from 0 to 1.
 */
#pragma once

#include "engine/core/Geometry.h"

namespace vexmo::ui {

struct ZephPalette {
  // Static constexpr members are implicitly inline, so sources that include them need no separate
  // definition. Only three channels are given, and whatever else a Colour holds keeps its default.
  static constexpr Colour DarkBlue{0.149020f, 0.207843f, 0.549020f};
  static constexpr Colour LightBlue{0.631373f, 0.854902f, 0.972549f};
  static constexpr Colour Pink{0.956863f, 0.674510f, 0.803922f};
  static constexpr Colour Purple{0.478431f, 0.231373f, 0.560784f};
  static constexpr Colour White{1, 1, 1};
  static constexpr Colour Orange{0.952941f, 0.576471f, 0.090196f};
  static constexpr Colour FireOrange{0.917647f, 0.345098f, 0.105882f};
  static constexpr Colour Yellow{1, 0.929412f, 0};
  static constexpr Colour Green{0.447059f, 0.749020f, 0.568627f};
  static constexpr Colour SuperLightBlue{0.882075f, 0.959336f, 1};
};

}  // namespace vexmo::ui
