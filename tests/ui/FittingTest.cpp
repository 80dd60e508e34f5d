/*
 * Opens screens of various shapes in memory and checks how content is scaled, inset and sized to
 * fit them. Objects are built from JSON, given a frame to lay themselves out, and then measured in
 * canvas units, in which the width is 1080 whatever the number of pixels. The screen, its safe
 * area and the clock are global, so each test opens the screen it needs before measuring on it.
 * Expected numbers are mostly the result of short sums, noted where they are used.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/Image.h"
#include "engine/core/Clock.h"
#include "engine/objects/Template.h"
#include "engine/screen/Screen.h"
#include "ui/fitting/ApplySafeArea.h"
#include "ui/fitting/DeviceUtils.h"
#include "ui/fitting/MagicFit.h"
#include "ui/fitting/ResizeChatCellWithText.h"
#include "ui/fitting/ResizeRawImageToParent.h"
#include "ui/spare/AdjustHeightIfSafeArea.h"
#include "ui/spare/CanvasScalerUtils.h"
#include "ui/spare/LayoutMaxSize.h"
#include "ui/spare/RectTransformUtils.h"
#include "ui/spare/ResizeWithText.h"

namespace vexmo::ui {
namespace {

void OpenScreen(int width, int height, std::optional<Rect> safeArea = {}) {
  Screen::Open({.width = width, .height = height, .isInMemory = true});
  // Set on every call, also when empty, so that a safe area from an earlier test doesn't carry
  // over.
  Screen::SetSafeArea(safeArea);
}

GameObject& Show(const char* json) {
  static int count = 0;
  // A fresh name for each call keeps a new template from replacing an earlier one.
  const std::string name = fmt::format("Shown{}", ++count);
  Templates::Add(name, ParseJson(json));
  GameObject& object = Instantiate(Templates::Named(name));
  RunFrame();
  return object;
}

TEST(Fitting, KeepsThePhoneShapeOnWideScreens) {
  const struct {
    int width, height;
    float scale, margin;
  } cases[] = {{1080, 1920, 1, 0},
               {1080, 2340, 1, 0},
               {1536, 2048, 0.75f, 270},
               {768, 1024, 0.75f, 270},
               {640, 960, 0.84375f, 168.75f}};
  for (const auto& [width, height, scale, margin] : cases) {
    OpenScreen(width, height);
    GameObject& root = Show(R"({"rect": {"anchor": "stretch"}, "Canvas": {}, "children": [
        {"name": "Content", "rect": {"anchor": "stretch"},
         "MagicFit": {"rootCanvas": "..", "sideShow": "Sides", "blur": "Blur"}, "children": [
           {"name": "Sides", "use": "SideShow"},
           {"name": "Blur", "rect": {"anchor": "stretch"}}]}]})");
    const GameObject& content = *root.Find("Content");
    EXPECT_FLOAT_EQ(content.Transform.Scale.x, scale) << width << "x" << height;
    const Rect drawn = content.Transform.WorldBounds();
    EXPECT_NEAR(drawn.width, 1080 - margin, 0.1) << width << "x" << height;
    EXPECT_NEAR(drawn.height, CanvasSize().y, 0.1) << width << "x" << height;
    EXPECT_FLOAT_EQ(MagicFit::Margin(), margin);
    EXPECT_EQ(content.Find("Sides")->IsActive(), scale < 1);
    if (scale < 1) {
      EXPECT_NEAR(content.Transform.Size().y, 1920, 0.1);
      // The blur is a child of the shrunken content and yet covers the full width, so it has to
      // make up for its parent's scale.
      EXPECT_NEAR(content.Find("Blur")->Transform.WorldBounds().width, 1080, 0.1);
      EXPECT_NEAR(content.Find("Sides/Left")->Transform.WorldBounds().Max().x, drawn.x, 0.1);
      EXPECT_LE(content.Find("Sides/Left")->Transform.WorldBounds().x, 0);
      // The sides come after the blur among the children, although the template lists them first.
      EXPECT_EQ(&content.Child(1), content.Find("Sides"));
    }
    // A window may get another shape.
    Screen::Resize(1080, 1920);
    // The new shape may take a few frames to reach all parts, so it isn't compared after the
    // first.
    for (int i = 0; i < 3; ++i) RunFrame();
    EXPECT_EQ(content.Transform.WorldBounds(), (Rect{0, 0, 1080, 1920})) << width << "x" << height;
    EXPECT_FALSE(content.Find("Sides")->IsActive());
    // Removed at once, so that the next shape isn't measured with this root still in place.
    root.DestroyAtOnce();
  }
}

TEST(Fitting, SafeAreaInUnitsOfTheContent) {
  OpenScreen(1080, 1920);
  // Even with nothing cut off the area ends 50 above the screen, at 1970, which is why the top
  // below is -50.
  EXPECT_EQ(DeviceUtils::GetSafeArea(true, false), (Rect{0, 0, 1080, 1970}));
  EXPECT_EQ(DeviceUtils::GetSafeAreaTop(), -50);
  Screen::SetSafeArea(Rect{0, 100, 1080, 1820});
  // Of the 100 cut off at the bottom 60 are forgiven, leaving 40. The upper end is again 1920 + 50
  // = 1970, so the height is 1930.
  EXPECT_EQ(DeviceUtils::GetSafeArea(true, false), (Rect{0, 40, 1080, 1930}));
  EXPECT_EQ(DeviceUtils::GetSafeArea(true, true), (Rect{0, 190, 1080, 1780}));
  OpenScreen(2160, 3840);
  EXPECT_EQ(DeviceUtils::GetCanvasScreenWidthRatio(), 0.5f);
}

TEST(Fitting, BarsGrowByWhatIsCutOff) {
  ManualClock clock;
  Clock::Use(&clock);
  OpenScreen(1080, 1920);
  auto& root = Show(R"({"rect": {"anchor": "stretch"}, "children": [
      {"name": "Top", "rect": {"anchor": "stretch-top", "size": [0, 200]}, "AdjustHeightIfSafeArea": {}},
      {"name": "Bottom", "rect": {"anchor": "stretch-bottom", "size": [0, 200]},
       "AdjustHeightIfSafeArea": {"anchor": "bottom"}}]})");
  const auto heights = [&] {
    return Vector2{root.Find("Top")->Transform.Size().y, root.Find("Bottom")->Transform.Size().y};
  };
  const auto refresh = [&](bool animate) {
    for (auto* each : root.GetComponentsInChildren<AbstractSafeArea>()) each->Refresh(false, animate);
  };
  // Without a cut the top bar loses the 50 units of allowance, 200 - 50 = 150, while the bottom
  // bar never goes below its own 200.
  EXPECT_EQ(heights(), (Vector2{150, 200}));
  Screen::SetSafeArea(Rect{0, 100, 1080, 1700});
  refresh(false);
  // The second refresh must change nothing: heights are worked out from the original 200, not from
  // the last result.
  refresh(false);
  // The top loses 1920 - 1800 = 120, less 50 makes 70, so 270. The bottom loses 100, less 60 makes
  // 40, so 240.
  EXPECT_EQ(heights(), (Vector2{270, 240}));
  Screen::SetSafeArea({});
  refresh(true);
  // An animated refresh leaves the heights alone at first; the 25 steps of 0.02 below give it half
  // a second.
  EXPECT_EQ(heights(), (Vector2{270, 240}));
  for (int i = 0; i < 25; ++i) {
    clock.Advance(0.02);
    RunFrame();
  }
  EXPECT_EQ(heights(), (Vector2{150, 200}));
  // The clock is a local object, so the global pointer to it must be cleared before the test
  // returns.
  Clock::Use(nullptr);
}

TEST(Fitting, EdgesMoveInFromWhatIsCutOff) {
  const char* view = R"({"rect": {"anchor": "stretch", "insets": [10, 20, 30, 40]}, "ApplySafeArea": {"rect": "."}})";
  OpenScreen(1080, 1920, Rect{60, 100, 980, 1700});
  const RectTransform* rect = &Show(view).Transform;
  // Vertically the cut is added to the inset of the template: 100 - 60 = 40 plus 40 at the bottom,
  // and 1920 - 1800 - 50 = 70 plus 20 at the top.
  EXPECT_EQ(rect->OffsetMin(), (Vector2{60 - 10, 40 + 40}));
  EXPECT_EQ(rect->OffsetMax(), (Vector2{1080 - 1040 + 30, -(1920 - 40 - 1810 + 20)}));
  // Bars at the sides leave nothing to cut off.
  OpenScreen(1536, 2048);
  rect = &Show(view).Transform;
  EXPECT_EQ(rect->OffsetMin().x, -10);
  EXPECT_EQ(rect->OffsetMax().x, 30);
}

TEST(Fitting, TextsSetSizes) {
  OpenScreen(1080, 1920);
  auto& label = Show(R"({"rect": {"size": [10, 10]}, "Text": {"text": "Hi", "size": 40, "wraps": false},
                         "LayoutElement": {"min": [120, -1]}, "ResizeWithText": {"layoutElement": "."}})");
  // "Hi" needs less than 120, so the minimum of the layout element decides.
  EXPECT_EQ(label.Transform.Size().x, 120);
  label.GetComponent<Text>()->Content = "Nobody has answered this one yet";
  // A new text alone doesn't resize the label; Refresh has to be called for that.
  EXPECT_EQ(label.Transform.Size().x, 120);
  label.GetComponent<ResizeWithText>()->Refresh();
  EXPECT_GT(label.Transform.Size().x, 500);

  auto& limited = Show(R"({"Text": {"text": "A text that would like to be very long indeed", "size": 40},
                           "LayoutMaxSize": {"maxWidth": 600, "useMaxWidth": true}})");
  EXPECT_EQ(Layout::PreferredWidth(limited), 600);
  limited.GetComponent<Text>()->Content = "Short";
  // The maximum is only a cap, so a short text gets back its own smaller width.
  EXPECT_LT(Layout::PreferredWidth(limited), 200);

  auto& row = Show(R"({"rect": {"size": [1000, 200]}, "LayoutElement": {},
      "ResizeChatCellWithText": {"cell": ".", "cellLayout": ".", "bubble": "Bubble", "text": "Bubble/Text"}, "children": [
        {"name": "Bubble", "rect": {"anchor": "left", "pivot": [0, 0.5], "size": [400, 200]}, "children": [
          {"name": "Text", "rect": {"anchor": "stretch"}, "Text": {"text": "Hi", "size": 40}}]}]})");
  auto& chat = *row.GetComponent<ResizeChatCellWithText>();
  const RectTransform& bubble = row.Find("Bubble")->Transform;
  EXPECT_EQ(bubble.Size(), (Vector2{300, 140}));
  for (int i = 0; i < 200; ++i) row.Find("Bubble/Text")->GetComponent<Text>()->Content += " and so on";
  // Here frames are enough and no refresh is called, unlike with the label above.
  for (int i = 0; i < 5; ++i) RunFrame();
  // About 2000 characters would need far more room, so the height stops at 800 for the cell and
  // the bubble alike.
  EXPECT_EQ(chat.GetCellHeight(), 800);
  EXPECT_EQ(bubble.Size().y, 800);
}

TEST(Fitting, PanelsShrinkBeforeTheyTouchTheEdge) {
  // Width and height both give a ratio of 2, so the last argument has nothing to shift between.
  EXPECT_FLOAT_EQ(CanvasScalerUtils::GetScaleFactor(2160, 3840, 1080, 1920, 1.5f), 2);
  const auto clamp = RectTransformUtils::ClampRectSideSizeWithMargin;
  // A tenth is kept free on both sides: 1000 * 0.8 = 800 lies between 750 and 864 and is used.
  // 2000 gives 1600 and is cut to 864; 800 gives 640 and is raised to 750.
  EXPECT_FLOAT_EQ(clamp(1000, 864, 750, 0.1f), 800);
  EXPECT_FLOAT_EQ(clamp(2000, 864, 750, 0.1f), 864);
  EXPECT_FLOAT_EQ(clamp(800, 864, 750, 0.1f), 750);
  EXPECT_FLOAT_EQ(clamp(800, 750, 750, 0.1f), 750);
  EXPECT_EQ(ResizeRawImageToParent::GetAdjustedSize(400, 200, 1000, 700, ScaleTo::Width), (Rect{0, 0, 1000, 500}));
  // The picture is twice as wide as high, so filling a height of 700 takes a width of 1400, more
  // than the parent's 1000.
  EXPECT_EQ(ResizeRawImageToParent::GetAdjustedSize(400, 200, 1000, 700, ScaleTo::Height), (Rect{0, 0, 1400, 700}));
}

TEST(Fitting, CutsTheCornersOfAnyPicture) {
  OpenScreen(1080, 1920);
  auto& object =
      Show(R"({"rect": {"size": [200, 100]}, "RawImage": {}, "RoundedCorners": {"radiuses": [50, 0, 20, 0]}})");
  // The texture is opaque, so any transparency comes from the cut, and twice the size of the
  // rectangle, so radii counted in texture pixels would give other corners.
  object.GetComponent<RawImage>()->SetTexture(std::make_shared<Texture>(Bitmap(400, 200, 0xffffffff)));
  const Bitmap drawn = Screen::CaptureTree(object);
  const auto alphaAt = [&](int x, int y) { return drawn.At(x, y) >> 24; };
  // The first corner is round about (50, 50) with radius 50, and (5, 5) is some 64 away, hence
  // outside. For the third, with radius 20 about (180, 80), (198, 98) is 25 away and (190, 90)
  // only 14.
  EXPECT_EQ(alphaAt(5, 5), 0u);
  EXPECT_EQ(alphaAt(195, 5), 255u);
  EXPECT_EQ(alphaAt(198, 98), 0u);
  EXPECT_EQ(alphaAt(190, 90), 255u);
  EXPECT_EQ(alphaAt(5, 95), 255u);
}

}  // namespace
}  // namespace vexmo::ui
