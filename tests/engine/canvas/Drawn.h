#pragma once

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/objects/Template.h"
#include "engine/screen/Bitmaps.h"
#include "engine/screen/Screen.h"

namespace vexmo {

// A screen of 270 x 480 pixels, four units each.
class Drawn : public testing::Test {
 protected:
  Drawn() { Screen::Open({"", 270, 480, true}); }

  static GameObject& Show(const std::string& json) {
    static int count = 0;
    const std::string name = "Shown" + std::to_string(++count);
    Templates::Add(name, ParseJson(json));
    GameObject& object = Instantiate(Templates::Named(name));
    RunFrame();
    return object;
  }
  // At a place of the canvas, as "#RRGGBBAA".
  static std::string At(float x, float y) {
    const Bitmap picture = Screen::Capture();
    return ColourText(FromPixel(picture.At(static_cast<int>(x / 4), static_cast<int>((1920 - y) / 4))));
  }
  // How many pixels of an area of the canvas aren't black.
  static int Lit(const Rect& area) {
    const Bitmap picture = Screen::Capture();
    int lit = 0;
    for (int y = static_cast<int>((1920 - area.Max().y) / 4); y < static_cast<int>((1920 - area.y) / 4); ++y)
      for (int x = static_cast<int>(area.x / 4); x < static_cast<int>(area.Max().x / 4); ++x)
        lit += (picture.At(x, y) & 0xffffff) != 0;
    return lit;
  }
};

}  // namespace vexmo
