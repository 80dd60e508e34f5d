/*
 * Turns hex literals into engine colours at compile time and gives names to those that code uses.
 */
#pragma once

#include "engine/core/Geometry.h"

namespace vexmo::ui {

// Takes 0xRRGGBB, cuts out the three bytes and divides each by 255 to bring it into 0 to 1.
// 0x6DD85F splits into 109, 216 and 95, which gives about 0.43, 0.85 and 0.37. The red part isn't
// masked, so a value with more than 24 bits would give a red above 1. No alpha is passed, so
// Colour's own default applies.
constexpr Colour Rgb(unsigned colour) {
  // The shift binds tighter than the mask: this is (colour >> 8) & 0xFF.
  return {static_cast<float>(colour >> 16) / 255, static_cast<float>(colour >> 8 & 0xFF) / 255,
          static_cast<float>(colour & 0xFF) / 255};
}

// The colours that code gives to what it shows; all others stand in view files.
struct Colors {
  static constexpr Colour GreenColor = Rgb(0x6DD85F);
  static constexpr Colour RedColor = Rgb(0xFF3939);
  static constexpr Colour ClearBlueColor = Rgb(0x3885E8);
  static constexpr Colour PeriwinkleColor = Rgb(0x7B79FF);
  static constexpr Colour DarkBlueColor = Rgb(0x2E8EEA);
  static constexpr Colour BlueGreyColor = Rgb(0x8B9EBA);
  static constexpr Colour BlueGreyTwoColor = Rgb(0x8EA0BC);
  static constexpr Colour SoftWhiteColor = Rgb(0xFBFBFB);
  static constexpr Colour DarkBlueGreyColor = Rgb(0x2449BB);
  static constexpr Colour BlueColor = Rgb(0x4F7AE7);
  static constexpr Colour LightBlueGreyColor = Rgb(0xC1CDE1);
  static constexpr Colour OrangeYellowColor = Rgb(0xF6A202);
  static constexpr Colour LightMustardColor = Rgb(0xFFCD5B);
  static constexpr Colour BabyBlueColor = Rgb(0xCFE7FE);
  static constexpr Colour LightBlueColor = Rgb(0xE4F1FE);
  static constexpr Colour LightBlueColor2 = Rgb(0x98D4FF);
  static constexpr Colour TerracotaColor = Rgb(0xE68241);
  static constexpr Colour CornfloweryBlueColor = Rgb(0x89A1FF);
  static constexpr Colour SantaRedColor = Rgb(0xE6256E);
  static constexpr Colour SantaGreenColor = Rgb(0x299F94);
  static constexpr Colour OffYellowColor = Rgb(0xFDD836);
  static constexpr Colour MangoColor = Rgb(0xFD9D36);
  static constexpr Colour AquaMarineColorHexColor = Rgb(0x41D3AA);
  static constexpr Colour BlueGreenColor = Rgb(0x118D8B);
  static constexpr Colour ChatBubbleOpponent = Rgb(0xD9E2EF);
};

}  // namespace vexmo::ui
