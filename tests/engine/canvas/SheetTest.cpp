/*
 * Draws small scenes of masks and tilted cards and checks, spot by spot, that the colour on the
 * screen and the object found under a finger agree. Places are given from the middle of the
 * screen, with y upwards, and become canvas points by adding {540, 960}. Scenes are built from
 * JSON and then changed in place, so a check depends on the changes made above it.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/Perspective.h"
#include "tests/engine/canvas/Drawn.h"

namespace vexmo {
namespace {

class Sheets : public Drawn {
 protected:
  struct Spot {
    Vector2 place;  // from the middle of the screen
    const char* colour;
    const char* touched;
  };
  static void Expect(std::initializer_list<Spot> spots) {
    for (const auto& [place, colour, touched] : spots) {
      const Vector2 point = place + Vector2{540, 960};
      // The first entry is taken as the object touched; an empty list is compared as an empty
      // name.
      const auto hit = Canvas::HitAll(point);
      EXPECT_EQ(At(point.x, point.y), colour) << place.x << ", " << place.y;
      EXPECT_EQ(hit.empty() ? "" : hit.front()->Name(), touched) << place.x << ", " << place.y;
    }
  }
  static constexpr const char *black = "#000000FF", *red = "#FF0000FF", *green = "#00FF00FF", *blue = "#0000FFFF";

  // Red on the left and green on the right, 800 units square, seen from 800 away.
  static GameObject& ShowCard() {
    return Show(R"({"rect": {"size": [800, 800]}, "Perspective": {"distance": 800}, "children": [
      {"name": "Left", "rect": {"anchor": "stretch-left", "size": [400, 0]}, "Image": {"colour": "#ff0000"}},
      {"name": "Right", "rect": {"anchor": "stretch-right", "size": [400, 0]}, "Image": {"colour": "#00ff00"}}]})");
  }
};

TEST_F(Sheets, ARoundMaskCutsAllBelowItForEyeAndFinger) {
  Show(R"({"name": "Ground", "rect": {"anchor": "stretch"}, "Image": {"colour": "#0000ff"}})");
  // The second radius belongs to the top right corner and is 0, so {190, 190} stays. The other
  // three are 200, which makes the middle their centre: {-120, 120} lies 170 away and is kept,
  // {-160, 160} lies 226 away and is cut. Lifted has a canvas of its own and is cut all the same.
  GameObject& window = Show(R"({"rect": {"size": [400, 400]}, "Mask": {"radius": [200, 0, 200, 200]}, "children": [
    {"name": "Wide", "rect": {"size": [900, 900]}, "Image": {"colour": "#ff0000"}},
    {"name": "Lifted", "rect": {"anchor": "bottom-left", "size": [200, 200]}, "Canvas": {"sortingOrder": 1},
     "Image": {"colour": "#00ff00"}}]})");
  Expect({{{-120, 120}, red, "Wide"},
          {{-160, 160}, blue, "Ground"},
          {{190, 190}, red, "Wide"},
          {{220, 0}, blue, "Ground"},
          {{-120, -120}, green, "Lifted"},
          {{-160, -160}, blue, "Ground"}});

  const Bitmap picture = Screen::CaptureTree(window);
  EXPECT_EQ(AlphaOf(picture.At(2, 2)), 0);
  EXPECT_GT(std::ranges::count_if(picture.pixels, [](uint32_t pixel) { return AlphaOf(pixel) % 255 != 0; }), 100)
      << "the edge is smooth";

  // The sharp corner turns from {200, 200} to {0, 283} and becomes the top.
  window.Transform.Rotation.z = 45;
  Expect({{{0, 260}, red, "Wide"}, {{260, 0}, blue, "Ground"}, {{160, 160}, blue, "Ground"}});
  window.Transform.AnchoredPosition.y = 860;  // its tip lies off the screen
  Expect({{{160, 950}, red, "Wide"}, {{220, 950}, blue, "Ground"}});
}

TEST_F(Sheets, WhatShinesThroughLooksTheSameInARoundMask) {
  Show(R"({"rect": {"anchor": "stretch"}, "Image": {"colour": "#808080"}})");
  // The odd width puts the left edge at 541 - 300.5 = 240.5, between two pixels. The contents stay
  // clear of the corners, so rounding these changes how the picture is made, not what belongs in
  // it.
  GameObject& window = Show(R"({"rect": {"size": [601, 603], "position": [1, 1]}, "Mask": {}, "children": [
    {"name": "Glass", "rect": {"size": [300, 300]}, "Image": {"colour": "#ff800080"}},
    {"name": "Words", "rect": {"size": [500, 100]}, "Text": {"text": "Sharp as ever", "size": 60}}]})");
  const Bitmap square = Screen::Capture();
  window.GetComponent<Mask>()->Radius.corners.fill(40);
  const Bitmap round = Screen::Capture();
  float worst = 0;
  for (size_t i = 0; i < square.pixels.size(); ++i) {
    const Colour a = FromPixel(square.pixels[i]), b = FromPixel(round.pixels[i]);
    // The worst single channel counts, not the mean, so one wrong pixel is enough to fail.
    worst = std::max({worst, std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)});
  }
  EXPECT_LT(worst, 0.03f);
}

TEST_F(Sheets, MasksLieWithinMasksUnlessACanvasFloatsFree) {
  GameObject& outer = Show(R"({"rect": {"size": [600, 600]}, "Mask": {"radius": "full"}, "children": [
    {"name": "Inner", "rect": {"size": [600, 600], "position": [300, 0]}, "Canvas": {}, "Mask": {"radius": "full"},
     "Image": {"colour": "#ff0000"}},
    {"name": "After", "rect": {"size": [100, 900], "position": [-100, 0]}, "Image": {"colour": "#00ff00"}}]})");
  // Two circles of radius 300, their centres 300 apart. {150, 200} is 250 from both and shows;
  // {40, 250} is within the outer alone, {260, 250} within the inner alone. After comes later and
  // is cut by the outer circle, no longer by the inner.
  Expect({{{150, 200}, red, "Inner"},
          {{40, 250}, black, ""},
          {{260, 250}, black, ""},
          {{400, 0}, black, ""},
          {{-100, 0}, green, "After"},
          {{-140, 290}, black, ""}});
  // Set free, Inner ignores the outer circle but keeps its own, so {40, 250} stays black.
  outer.Child(0).GetComponent<Canvas>()->IsMasked = false;
  Expect({{{260, 250}, red, "Inner"}, {{400, 0}, red, "Inner"}, {{40, 250}, black, ""}});
}

TEST_F(Sheets, ATurnedCardIsLargerOnItsNearSide) {
  GameObject& card = ShowCard();
  // The right edge comes 200 nearer and is seen at 462, 1067 high; the left one at -277, 640 high.
  card.Transform.Rotation.y = 30;
  Expect({{{445, 510}, green, "Right"},
          {{480, 0}, black, ""},
          {{-265, 305}, red, "Left"},
          {{-265, 345}, black, ""},
          {{-295, 0}, black, ""},
          {{-12, 0}, red, "Left"},
          {{12, 0}, green, "Right"}});
  card.Transform.Rotation = {30, 0, 0};
  Expect({{{510, -445}, green, "Right"}, {{345, 265}, black, ""}});
  card.Transform.Rotation = {0, 180, 0};
  Expect({{{-380, 380}, green, "Right"}, {{380, 380}, red, "Left"}, {{420, 0}, black, ""}});
  card.Transform.Rotation.y = 90;
  EXPECT_EQ(Lit(WholeCanvas()), 0);
  EXPECT_TRUE(Canvas::HitAll({540, 960}).empty());
}

TEST_F(Sheets, ACardRecedesTowardsTheEyeAndBringsAlongWhatLayOffTheScreen) {
  GameObject& card = ShowCard();
  // The eye is set off from the card by -600, back to the middle of the screen. Lying 800 deeper,
  // at twice the distance, halves everything: the centre goes from 600 to 300 and the card spans
  // 100 to 500, though its right half had lain beyond the screen's edge at 540.
  card.GetComponent<Perspective>()->Eye = {-600, 0};
  card.Transform.SetLocalPosition({540 + 600, 960, 800});
  Expect({{{120, 180}, red, "Left"}, {{480, 180}, green, "Right"}, {{80, 0}, black, ""}, {{300, 220}, black, ""}});
  card.Transform.SetLocalPosition({540, 960, -900});
  EXPECT_EQ(Lit(WholeCanvas()), 0) << "behind the eye";
}

TEST_F(Sheets, MasksHoldWithinATurnedCardAndRoundIt) {
  GameObject& window = Show(R"({"rect": {"size": [1080, 800]}, "Mask": {}})");
  GameObject& card = ShowCard();
  card.SetParent(&window, true);
  card.AddComponent<Mask>().Radius.corners = {400, 0, 0, 0};
  card.Transform.Rotation.y = 30;
  // At x = 400 the card reaches up to about 515, but the window ends at 400, so {400, 420} is cut.
  // {-250, 290} falls to the card's rounded top left corner, while its mirror image below is kept.
  Expect(
      {{{400, 380}, green, "Right"}, {{400, 420}, black, ""}, {{-250, 290}, black, ""}, {{-250, -290}, red, "Left"}});
}

}  // namespace
}  // namespace vexmo
