/*
 * Checks what the canvas draws by reading pixels of the captured screen, and which objects a touch
 * would hit. A test builds its object from JSON with Show, which runs a frame, then often changes
 * the live object and looks again. At and Lit take a new capture per call but run no frame, so a
 * step that needs one calls RunFrame itself. An object without an anchor sits round the canvas's
 * centre at 540, 960, so a panel of 400 by 400 spans 340 to 740 and 760 to 1160. The last tests
 * compare plain values and use no fixture.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/ColourGradient.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "engine/screen/PictureFiles.h"
#include "tests/engine/canvas/Drawn.h"

namespace vexmo {
namespace {

TEST_F(Drawn, PanelsHaveRoundCornersBordersAndShadows) {
  Show(R"({"rect": {"anchor": "stretch"}, "Image": {"colour": "#ffffff"}})");
  Show(R"({"rect": {"size": [400, 400]}, "Image": {"colour": "#00ff00", "shape":
           {"radius": 80, "border": 20, "borderColour": "#ff0000", "shadow": true}}})");
  EXPECT_EQ(At(540, 960), "#00FF00FF");
  // The point lies 8 units inside the left edge at 340, so within the border of 20. Red multiplied
  // by the panel's green leaves black.
  EXPECT_EQ(At(348, 960), "#000000FF") << "the panel's colour lies over its border's as well";
  EXPECT_EQ(At(120, 960), "#FFFFFFFF");
  // The first point is 6 units in from both edges of the lower left corner, which a radius of 80
  // cuts away. The second is 12 units below the panel's edge at 760.
  const std::string corner = At(346, 766), below = At(540, 748);
  EXPECT_NE(corner, "#00FF00FF");
  // Colours are compared as text, red digits first. Plain white, #FFFFFFFF, would not be less than
  // #F0, so this fails if no shadow darkens the ground.
  EXPECT_LT(below, "#F0");
  EXPECT_EQ(below.substr(1, 2), below.substr(3, 2)) << "a shadow is grey: " << below;
}

// Overwrites the colour of the vertices it is given, so a red pixel proves that the picture under
// it went through the effect.
class Redden : public MeshEffect {
 public:
  void Change(std::span<Vertex> vertices) override {
    for (Vertex& vertex : vertices) vertex.colour = {1, 0, 0, 1};
  }
};

TEST_F(Drawn, AnEffectThatComesLaterColoursThePictureButNotItsShadow) {
  // Moved down by 200 and without softness, the shadow spans 560 to 960. At 660 it shows alone,
  // since the panel ends at 760.
  const std::string shape = R"("shape": {"shadow": {"offset": [0, -200], "softness": 0, "colour": "#0000ff"}})";
  // A panel with and without a sprite has to keep its shadow apart from its picture.
  for (const char* sprite : {"null", R"("Icons/minus")"}) {
    GameObject& panel =
        Show(fmt::format(R"({{"rect": {{"size": [400, 400]}}, "Image": {{"sprite": {}, {}}}}})", sprite, shape));
    // Without a blue shadow to begin with, the checks after the effect would prove nothing, so the
    // test stops here.
    ASSERT_EQ(At(540, 660), "#0000FFFF") << sprite;
    panel.AddComponent<Redden>();
    EXPECT_EQ(At(540, 960), "#FF0000FF") << sprite;
    EXPECT_EQ(At(540, 660), "#0000FFFF") << sprite;
    // The next round draws at the same place, so this panel must be gone before it.
    panel.DestroyAtOnce();
  }
}

TEST_F(Drawn, APanelWithAnEffectKeepsItsLastRowAndColumn) {
  Show(R"({"rect": {"size": [400, 400]}, "Image": {"shape": {"radius": [40, 40, 0, 0]}}})").AddComponent<Redden>();
  // The panel ends at 760, which is pixel row 290. The point falls in row 1159.5 / 4 = 289, the
  // last one of the panel. In the same way 739.5 falls in column 184, just before the edge at
  // column 185.
  EXPECT_EQ(At(540, 760.5f), "#FF0000FF");
  EXPECT_EQ(At(739.5f, 960), "#FF0000FF");
}

// The window shows only 910 to 1010 of the higher panel, and 930 lies 20 units above the window's
// lower edge. The part between the rounded corners must survive there when the effect is applied.
TEST_F(Drawn, APanelWithAnEffectKeepsItsMiddleWhereAMaskLeavesLittleOfIt) {
  GameObject& window = Show(R"({"rect": {"size": [400, 100]}, "Mask": {}, "children": [
    {"name": "Panel", "rect": {"anchor": "top", "size": [400, 400]}, "Image": {"shape": {"radius": 40}}}]})");
  window.Find("Panel")->AddComponent<Redden>();
  EXPECT_EQ(At(540, 930), "#FF0000FF");
}

TEST_F(Drawn, EffectsReachEveryKindOfPicture) {
  // The filled image reaches from 340 to 340 + 0.8 * 400 = 660, so the centre lies in its filled
  // part.
  for (const char* graphic : {R"("RawImage": {"texture": "Icons/minus"})",
                              R"("Image": {"sprite": "Icons/minus", "fill": "horizontal", "amount": 0.8})"}) {
    GameObject& object = Show(fmt::format(R"({{"rect": {{"size": [400, 400]}}, {}}})", graphic));
    object.AddComponent<Redden>();
    EXPECT_EQ(At(540, 960), "#FF0000FF") << graphic;
    object.DestroyAtOnce();
  }
}

TEST_F(Drawn, AGraphicThatIsDestroyedLeavesItsObject) {
  GameObject& object = Show(R"({"rect": {"size": [400, 400]}, "Image": {}})");
  object.GetComponent<Image>()->Destroy();
  // Destroy is followed by a frame here, while DestroyAtOnce elsewhere in these tests needs none.
  // Afterwards the centre is as black as the empty screen.
  RunFrame();
  EXPECT_EQ(At(540, 960), "#000000FF");
}

TEST_F(Drawn, ACopyShowsTheTextureOfItsOriginal) {
  GameObject& original = Show(R"({"rect": {"size": [400, 400]}, "RawImage": {}})");
  // This texture is made in code and has no name in the JSON, so the copy can only get it from the
  // live component. Pixels are written as alpha, red, green, blue.
  original.GetComponent<RawImage>()->SetTexture(std::make_shared<Texture>(Bitmap(2, 2, 0xff00ff00)));
  Instantiate(original);
  // With the original gone, the green at the centre can come from nothing but the copy, which must
  // hold on to the texture by itself.
  original.DestroyAtOnce();
  EXPECT_EQ(At(540, 960), "#00FF00FF");
}

TEST_F(Drawn, GradientsRunTheirWayAtEverySize) {
  // In the smallest panel, 520 to 560, a point 6 units in is at 0.15 of the way, about #26, which
  // is still below #33. A gradient that ignored the panel's size would miss the limits on one of
  // the three.
  for (const char* size : {"[1000, 200]", "[200, 1000]", "[40, 40]"}) {
    GameObject& right = Show(fmt::format(
        R"({{"rect": {{"size": {}}}, "Image": {{"shape": {{"gradient": ["#000000", "#ffffff"]}}}}}})", size));
    const Rect area = right.Transform.WorldBounds();
    EXPECT_LT(At(area.x + 6, 960), "#33") << size;
    EXPECT_GT(At(area.Max().x - 6, 960), "#CC") << size;
    // Replaces the panel's shape on the live image. At an angle of 90 the gradient runs downwards:
    // black at the top, where y is greatest, and white at the bottom.
    right.GetComponent<Image>()->SetPanel([] {
      Shape shape;
      shape.gradient = {{0, 0, 0, 1}, {1, 1, 1, 1}};
      shape.angle = 90;
      return shape;
    }());
    EXPECT_LT(At(540, area.Max().y - 6), "#33") << size;
    EXPECT_GT(At(540, area.y + 6), "#CC") << size;
    right.DestroyAtOnce();
  }
}

TEST_F(Drawn, GroupsCanvasesAndMasksRuleOverWhatLiesBelow) {
  // Window and its mask span 440 to 640, while Wide inside it would reach 340 to 740. Front and
  // Later both cover 520 to 560.
  GameObject& root = Show(R"({"rect": {"size": [400, 400]}, "CanvasGroup": {}, "Canvas": {}, "children": [
    {"name": "Window", "rect": {"size": [200, 200]}, "Mask": {}, "children": [
      {"name": "Wide", "rect": {"size": [400, 400]}, "Image": {}}]},
    {"name": "Front", "rect": {"size": [40, 40]}, "Canvas": {"sortingOrder": 1}, "Image": {"colour": "#ff0000"}},
    {"name": "Later", "rect": {"size": [40, 40]}, "Image": {"colour": "#0000ff"}}]})");
  // Later comes after Front among the children, yet Front has a canvas of its own with a higher
  // sorting order and is drawn over it.
  EXPECT_EQ(At(540, 960), "#FF0000FF");
  EXPECT_EQ(At(600, 960), "#FFFFFFFF");
  EXPECT_EQ(At(660, 960), "#000000FF") << "cut off by the mask";
  // The mask cuts off touches as well as pixels: Wide would reach 660, but the window ends at 640.
  EXPECT_EQ(Canvas::HitAll({660, 960}).size(), 0u);
  const auto hit = Canvas::HitAll({540, 960});
  // Hits are listed from front to back, in the order of drawing reversed. A wrong count stops the
  // test before hit[0] is read.
  ASSERT_EQ(hit.size(), 3u);
  EXPECT_EQ(hit[0]->Name(), "Front");
  EXPECT_EQ(hit[1]->Name(), "Later");

  root.GetComponent<CanvasGroup>()->Alpha = 0.5f;
  // White at half alpha over the black screen gives half of 255, rounded to 0x80.
  EXPECT_EQ(At(600, 960), "#808080FF");
  root.GetComponent<CanvasGroup>()->TakesTouches = false;
  // Front has its own canvas, but the group above it still rules over its touches.
  EXPECT_EQ(Canvas::HitAll({540, 960}).size(), 0u);
  // Touches are allowed again first, so that the empty hit list below is due to the hidden canvas
  // alone.
  root.GetComponent<CanvasGroup>()->TakesTouches = true;
  root.GetComponent<Canvas>()->IsVisible = false;
  EXPECT_EQ(At(600, 960), "#000000FF");
  EXPECT_EQ(Canvas::HitAll({540, 960}).size(), 0u);
  EXPECT_FALSE(Canvas::IsShown(root.Child(0)));
}

TEST_F(Drawn, NothingIsLeftOfAFlatObject) {
  GameObject& object = Show(R"({"rect": {"size": [400, 400]}, "Image": {}})");
  object.Transform.Scale = {0, 0, 1};
  EXPECT_EQ(Lit({0, 0, 1080, 1920}), 0);
  EXPECT_EQ(Canvas::HitAll({540, 960}).size(), 0u);
}

TEST_F(Drawn, WhatIsFarTooLargeIsStillDrawn) {
  // At four units a pixel this panel is 25000 by 50000 pixels on a screen of 270 by 480, so it
  // can't be drawn by simply making a picture of its full size.
  Show(
      R"({"rect": {"size": [100000, 200000]}, "Image": {"shape": {"gradient": ["#ff0000", "#00ff00"], "angle": 30}}})");
  EXPECT_NE(At(540, 1700), "#000000FF");
  Show(
      R"({"rect": {"size": [1000, 300]}, "Text": {"size": 2000, "wraps": false, "align": "left", "text": "MMMMMMMMMMMM"}})");
  EXPECT_GT(Lit({0, 0, 1080, 1920}), 1000);
}

TEST_F(Drawn, FilledImagesShowTheirShare) {
  struct Case {
    const char* settings;
    Vector2 lit, dark;
  };
  // The image spans 420 to 660 and 840 to 1080. Half of it, filled from the left, ends at 540, so
  // 450 is lit and 630 dark; origin 1 starts from the right instead. The radial quarters start at
  // the top: clockwise, which is the default, lights the upper right one, the other way the upper
  // left.
  for (const auto& [settings, lit, dark] : std::initializer_list<Case>{
           {R"("fill": "horizontal", "amount": 0.5)", {450, 960}, {630, 960}},
           {R"("fill": "horizontal", "amount": 0.5, "origin": 1)", {630, 960}, {450, 960}},
           {R"("fill": "vertical", "amount": 0.5)", {540, 870}, {540, 1050}},
           {R"("fill": "radial", "amount": 0.25, "origin": 2)", {600, 1020}, {480, 1020}},
           {R"("fill": "radial", "amount": 0.25, "origin": 2, "clockwise": false)", {480, 1020}, {600, 1020}}}) {
    // The same shares must hold for a plain picture and for a panel with a shape. The points are
    // 30 units from the nearest edge, out of reach of the radius of 10.
    for (const char* shape : {"", R"(, "shape": {"radius": 10})"}) {
      GameObject& object =
          Show(fmt::format(R"({{"rect": {{"size": [240, 240]}}, "Image": {{{}{}}}}})", settings, shape));
      EXPECT_EQ(At(lit.x, lit.y), "#FFFFFFFF") << settings << shape;
      EXPECT_EQ(At(dark.x, dark.y), "#000000FF") << settings << shape;
      object.DestroyAtOnce();
    }
  }
}

TEST_F(Drawn, TextsStayInTheirBox) {
  const Rect above{0, 1100, 1080, 400}, inside{340, 910, 400, 100};
  GameObject& object = Show(R"({"rect": {"size": [400, 100]}, "Text": {"size": 60, "minSize": 20,
                               "text": "This question is far too long for one line of its small box"}})");
  Text& text = *object.GetComponent<Text>();
  EXPECT_LT(text.DrawnSize(), 60);
  EXPECT_GT(text.LineCount(), 1);
  EXPECT_GT(Lit(inside), 100);
  // The box spans 910 to 1010. The two areas start 4 units beyond it, a pixel on either side, and
  // nothing may be lit there.
  EXPECT_EQ(Lit({0, 1014, 1080, 300}) + Lit({0, 600, 1080, 306}), 0);

  text.Wraps = false;
  text.Content = "Short enough once smaller";
  EXPECT_EQ(text.LineCount(), 1);
  EXPECT_LT(text.DrawnSize(), 40);
  // Far too long for one line even at the least size, so shrinking stops at MinSize.
  text.Content = std::string(2000, 'M');
  EXPECT_EQ(text.DrawnSize(), 20);
  RunFrame();
  EXPECT_EQ(Lit(above), 0) << "what is still too long ends in …";

  text.MinSize = 0;
  text.Wraps = true;
  text.Content = "one two three four five six";
  const Vector2 wanted = text.PreferredSize();
  EXPECT_GT(wanted.x, 400);
  // The preferred width is that of the unbroken line, but the height belongs to the lines as
  // wrapped in the present box of 400.
  EXPECT_NEAR(wanted.y, text.LineCount() * text.LineHeight(), 1);
  // If the preferred width were a little too small, the last word would wrap here.
  object.Transform.SetWidth(wanted.x);
  EXPECT_EQ(text.LineCount(), 1) << "a box of the preferred width holds the text";
}

// Shows the text five characters at a time and compares each picture with the finished one. A word
// that first stood at the end of a line and then jumped to the next would light pixels that stay
// dark in the end.
TEST_F(Drawn, LettersOfATextThatWritesItselfStandWhereTheyWillStay) {
  GameObject& object = Show(R"({"rect": {"size": [500, 300]}, "Text": {"size": 60,
      "text": "Ready? Then <b>tap</b> <color=#ff0000>New game</color> to find somebody"}})");
  const Bitmap whole = Screen::Capture();
  Text& text = *object.GetComponent<Text>();
  // Counted without the tags, as VisibleCharacters is.
  const auto letters = int(CharacterCount(text.PlainContent()));
  int lit = 0;
  for (int visible = 0; visible <= letters; visible += 5) {
    text.VisibleCharacters = visible;
    RunFrame();
    const Bitmap picture = Screen::Capture();
    int now = 0, moved = 0;
    for (size_t i = 0; i < picture.pixels.size(); ++i) {
      const Colour colour = FromPixel(picture.pixels[i]), later = FromPixel(whole.pixels[i]);
      // White and red letters both have red in them, so this counts the lit pixels of either.
      now += colour.r > 0;
      // A pixel may still be darker than in the finished picture, where its letter is to come, but
      // not brighter in any channel.
      moved += colour.r > later.r || colour.g > later.g || colour.b > later.b;
    }
    EXPECT_EQ(moved, 0) << visible;
    EXPECT_TRUE(visible == 0 ? now == 0 : now > lit) << visible;
    lit = now;
  }
}

TEST_F(Drawn, TextsKnowTheirCarets) {
  Text& text =
      *Show(R"({"rect": {"size": [600, 100]}, "Text": {"markup": false, "align": "left"}})").GetComponent<Text>();
  for (const std::string content : {"<b>plain</b>", "Øl für 🪐 all", "שלום"}) {
    text.Content = content;
    EXPECT_EQ(text.PlainContent(), content);
    for (size_t index = 0; index <= content.size(); ++index) {
      // Indices count bytes of UTF-8. A byte of the form 10xxxxxx continues a character, and no
      // caret stands before it: Ø takes two bytes, so index 1 is skipped.
      if (index < content.size() && (content[index] & 0xC0) == 0x80) continue;
      const Rect caret = text.CaretAt(index);
      // A point one unit past the caret, in the direction of reading, must lead back to the same
      // index. Hebrew letters begin with the byte D7 and run to the left.
      EXPECT_EQ(text.IndexAt({caret.x + (content[0] == '\xD7' ? -1.f : 1.f), caret.Centre().y}), index) << content;
    }
  }
}

TEST_F(Drawn, SmallLettersStandNoFurtherApartThanAlone) {
  Text& text = *Show(R"({"Text": {"size": 100}})").GetComponent<Text>();
  const auto width = [&](const std::string& letters) {
    text.Content = letters;
    return text.PreferredSize().x;
  };
  // The widths of single letters, measured first. A pair may be narrower than its two letters
  // together but not wider, with 2.5 units allowed for rounding at size 100.
  std::map<std::string, float> alone{{"ä", width("ä")}, {"å", width("å")}};
  for (char letter = 'a'; letter <= 'z'; ++letter) alone[{letter}] = width({letter});
  for (const auto& [first, one] : alone)
    for (const auto& [second, other] : alone) EXPECT_LE(width(first + second), one + other + 2.5f) << first + second;
  EXPECT_LT(width("Te"), width("T") + width("e") - 5) << "others keep their kerning";
}

TEST_F(Drawn, TextsFollowTheirSettingsAndTheScreen) {
  GameObject& object = Show(R"({"rect": {"size": [400, 100]}, "Text": {"text": "Hello", "size": 80}})");
  const int before = Lit({0, 900, 1080, 120});
  object.GetComponent<Text>()->SetColour({1, 0, 0, 1});
  // Lit counts a pixel with any colour at all, so a few faint ones at the edges of letters may
  // come or go with the new colour.
  EXPECT_NEAR(Lit({0, 900, 1080, 120}), before, 9);
  object.GetComponent<Text>()->Content = "Hello you";
  EXPECT_GT(Lit({0, 900, 1080, 120}), before);
  Screen::Resize(540, 960);
  RunFrame();
  // The canvas keeps its size in units and the scale follows the screen: 540 pixels / 1080 units =
  // 0.5.
  EXPECT_EQ(CanvasSize(), (Vector2{1080, 1920}));
  EXPECT_EQ(Screen::Scale(), 0.5f);
}

TEST_F(Drawn, MissingArtIsLoggedAndSeen) {
  std::string logged;
  Log::SetHandler([&](LogLevel, std::string_view line) { logged += line; });
  EXPECT_FALSE(Sprite::Exists("Icons/nowhere"));
  EXPECT_FALSE(Sprite::Exists("../data/InlineSprites"));
  Show(R"({"rect": {"size": [96, 96]}, "Image": {"sprite": "Icons/nowhere"}})");
  // The handler refers to the local string, so it is taken out before the test ends.
  Log::SetHandler({});
  EXPECT_NE(logged.find("Icons/nowhere"), std::string::npos);
  // The image covers 24 by 24 = 576 pixels, so a missing sprite has to be drawn as something that
  // nearly fills its place.
  EXPECT_GT(Lit({492, 912, 96, 96}), 500);
}

TEST_F(Drawn, ATreeIsCapturedAlone) {
  Show(R"({"rect": {"anchor": "stretch"}, "Image": {"colour": "#00ff00"}})");
  GameObject& card = Show(R"({"rect": {"size": [400, 200]}, "Image": {"colour": "#ff000080"}})");
  // Captured without the green behind it, the card keeps its own half alpha. Its 400 by 200 units
  // make 100 by 50 pixels.
  const Bitmap alone = Screen::CaptureTree(card);
  EXPECT_EQ(alone.width, 100);
  EXPECT_EQ(alone.height, 50);
  EXPECT_EQ(ColourText(FromPixel(alone.At(50, 25))), "#FF000080");
  // The area is the canvas from 960 upwards, 270 by 240 pixels. The card's upper edge at 1060 is
  // (1920 - 1060) / 4 = 215 rows down, so row 214 is still empty.
  const Bitmap upperHalf = Screen::CaptureTree(card, {0, 960, 1080, 960});
  EXPECT_EQ(upperHalf.width, 270);
  ASSERT_EQ(upperHalf.height, 240);
  EXPECT_EQ(AlphaOf(upperHalf.At(135, 214)), 0);
  EXPECT_EQ(ColourText(FromPixel(upperHalf.At(135, 215))), "#FF000080");
  Screen::Resize(1080, 2340);
  const Bitmap small = Screen::CaptureSmall(184);
  EXPECT_EQ(small.width, 184);
  // 184 * 2340 / 1080 is 398.67, and the fraction is dropped.
  EXPECT_EQ(small.height, 398);
  EXPECT_EQ(ColourText(FromPixel(small.At(10, 10))), "#00FF00FF");
}

TEST(Screens, ScaleBetweenWidthAndHeight) {
  EXPECT_FLOAT_EQ(Screen::ScaleFactor({2160, 3840}, {1080, 1920}, 0.5f), 2);
  // The width is doubled and the height is not. A balance of 0 follows the width and 1 the height;
  // 1.5 is held at 1.
  EXPECT_FLOAT_EQ(Screen::ScaleFactor({2160, 1920}, {1080, 1920}, 0), 2);
  EXPECT_FLOAT_EQ(Screen::ScaleFactor({2160, 1920}, {1080, 1920}, 1.5f), 1);
}

TEST(Pictures, AreWrittenAndReadAgain) {
  Bitmap bitmap(3, 2, 0xff102030);
  // A pixel with half alpha shows that colours come back unchanged, not dimmed by their alpha.
  bitmap.At(2, 1) = 0x80ff0000;
  EXPECT_EQ(DecodePicture(EncodePng(bitmap)).pixels, bitmap.pixels);
  EXPECT_THROW(DecodePicture("no picture"), std::exception);
  EXPECT_THROW(DecodePicture(""), std::exception);
  // A well-formed picture, refused for its size alone.
  EXPECT_THROW(DecodePicture(EncodePng(Bitmap(4097, 2160))), std::exception);
}

TEST(ColourGradients, BlendBetweenTheirKeys) {
  const auto at = [](const char* json, float time) {
    ColourGradient gradient;
    FromJson(ParseJson(json), gradient);
    return ColourText(gradient.At(time));
  };
  const char* even = R"(["#ff0000", "#00ff00", "#0000ff00"])";
  EXPECT_EQ(at(even, -1), "#FF0000FF");
  EXPECT_EQ(at(even, 0.5f), "#00FF00FF");
  // Keys without times are spread evenly, here at 0, 0.5 and 1. 0.9 is 0.8 of the way from the
  // second to the third: green 0.2 * 255 = 0x33, blue 0.8 * 255 = 0xCC, and alpha falls to 0x33.
  // Times outside the keys take the nearest one.
  EXPECT_EQ(at(even, 0.9f), "#0033CC33");
  EXPECT_EQ(at(even, 1), "#0000FF00");
  EXPECT_EQ(at(R"([{"time": 0.5, "colour": "#000"}, {"time": 1, "colour": "#fff"}])", 0.6f), "#333333FF");
  EXPECT_EQ(at("[]", 0), "#FFFFFFFF");
  // Keys must come in the order of their times.
  EXPECT_THROW(at(R"([{"time": 1}, {"time": 0}])", 0), JsonError);
}

TEST(Materials, ColourEveryPictureThatSharesThem) {
  Bitmap greys(3, 1);
  greys.pixels = {0xff000000, 0xffffffff, 0xffff0000};
  const auto picture = std::make_shared<Texture>(greys);
  const auto material = std::make_shared<Material>(Effect::Tint);
  material->Set("_Color1", Colour{0, 0, 1, 1});
  material->Set("_Color2", Colour{0, 1, 0, 1});
  // The tint turns black into the first colour and white into the second, while the red pixel,
  // which isn't grey, stays as it is.
  EXPECT_EQ(material->Apply(picture)->Pixels().pixels, (std::vector<uint32_t>{0xff0000ff, 0xff00ff00, 0xffff0000}));
  const TextureRef made = material->Apply(picture);
  // The result is kept: the same picture gives the same texture again, not an equal one made anew.
  EXPECT_EQ(material->Apply(picture), made);
  const MaterialRef own = material->Copy();
  own->Set("_BlendLevel", 0.f);
  EXPECT_EQ(own->Apply(picture)->Pixels().pixels, greys.pixels);
  // The copy has its own settings, so its blend level of 0 leaves the first material at 1.
  EXPECT_EQ(material->NumberOf("_BlendLevel"), 1);
}

TEST(MarkupTags, LeaveThePlainText) {
  // Tags that are understood vanish, even when they are never closed. An unknown name, a stray
  // closing tag, a bad colour or a negative size stays in the text as written.
  const std::pair<const char*, const char*> cases[] = {
      {"<color=#F99A24>5</color> of <b>9</b>", "5 of 9"},
      {"<color='red'>a</color><size=200%>b</size><i>c</i>", "abc"},
      {"1 < 2 > 0 <nope> </b> <color=?>", "1 < 2 > 0 <nope> </b> <color=?>"},
      {"<color=red>never closed", "never closed"},
      {"<size=-4>x<", "<size=-4>x<"},
  };
  for (const auto& [content, plain] : cases) EXPECT_EQ(Markup::Parse(content).text, plain);
  const Markup escaped = Markup::Parse(Markup::Escape("<size=900>big</size><sprite=0>"));
  EXPECT_TRUE(escaped.spans.empty());
  EXPECT_TRUE(escaped.pictures.empty());
  const Markup nested = Markup::Parse("<size=200%>a<size=50%>b</size></size>");
  // The plain text is "ab". Spans are listed in the order they open, so the outer one, 0 to 2,
  // comes before the inner one, 1 to 2, though it closes last.
  EXPECT_EQ(nested.spans[0].to, 2u);
  EXPECT_EQ(nested.spans[1].from, 1u);
}

}  // namespace
}  // namespace vexmo
