/*
 * Drives buttons, tinted images and gradients through simulated touches and passing time, then
 * reads back scale, sound, text, materials and vertex colours. The pattern is to show an object
 * from a template, touch it or change it, let its animation run, and compare. Waiting is part of
 * the checks: a value read too early would be one from the middle of an animation. Some tests do
 * that on purpose to see where a movement starts or turns round.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "services/audio/AudioManager.h"
#include "tests/support/Finger.h"
#include "tests/ui/WidgetTest.h"
#include "ui/spare/GenericButton.h"
#include "ui/spare/TouchButton.h"
#include "ui/widgets/buttons/CustomTintedButton.h"
#include "ui/widgets/buttons/InfoButton.h"
#include "ui/widgets/buttons/TintedTextButton.h"
#include "ui/widgets/looks/GradientAnimation.h"
#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::ui {
namespace {

class Buttons : public WidgetTest {};

constexpr Colour White{1, 1, 1, 1}, Black{0, 0, 0, 1};

TEST_F(Buttons, PressedButtonsShrinkByTheirSize) {
  auto& button = Show<VXButton>("MangoButton");
  // The larger sizes here shrink by a smaller share: a button 1000 wide goes to 0.98, one 100 wide
  // to 0.92.
  const std::tuple<Vector2, float> cases[] = {{{400, 100}, 0.95f}, {{100, 50}, 0.92f}, {{1000, 200}, 0.98f}};
  for (const auto& [size, scale] : cases) {
    // The size is set before the press, since the pressed scale is expected to follow from it.
    button.Transform().SetSize(size);
    Input::PointerDown(button.Transform().Position());
    Pass(0.3);
    EXPECT_FLOAT_EQ(button.Transform().Scale.x, scale);
    Input::PointerUp(button.Transform().Position());
    Pass(0.3);
    EXPECT_FLOAT_EQ(button.Transform().Scale.x, 1);
  }
}

TEST_F(Buttons, AButtonThatIsOffClicksButDoesNothing) {
  auto& manager = GameObject::Make("Audio").AddComponent<services::AudioManager>();
  auto& click = *manager.GetAudioData(services::AudioEnum::DefaultButtonForward);
  auto& button = Show<VXButton>("MangoButton");
  int clicks = 0;
  std::string told;
  button.OnClick.Add([&] { ++clicks; });
  button.OnInteractableChanged.Add([&](bool isOn) { told += isOn ? "on " : "off "; });
  button.SetInteractable(false);
  // Setting the same state again still tells the listeners, hence the two "off" in the text
  // compared below.
  button.SetInteractable(false);
  Tap(button.Object());
  EXPECT_EQ(clicks, 0);
  // The tap on a button that is off doesn't reach OnClick but is still heard.
  EXPECT_TRUE(manager.IsAudioPlaying(click));
  // Silences the first click, so that the check after the next tap can only see a sound which that
  // tap started.
  manager.StopAllAudio();
  button.SetInteractable(true);
  button.DisableAudioOnClick = true;
  Tap(button.Object());
  EXPECT_EQ(clicks, 1);
  EXPECT_FALSE(manager.IsAudioPlaying(click));
  EXPECT_EQ(told, "off off on ");

  int hidden = 0;
  button.Hide(Action<>([&] { ++hidden; }));
  EXPECT_FALSE(button.Object().IsActive());
  button.Show();
  Tap(button.Object());
  // The click count is still 1: the tap after Hide and Show doesn't reach the listener added
  // before them. The callback given to Hide ran once.
  EXPECT_EQ(std::tuple(clicks, hidden), std::tuple(1, 1));
}

TEST_F(Buttons, LabelsGetTheirCapitals) {
  Templates::Add("Upper", ParseJson(R"({"CustomTintedImage": {}, "VXButton": {},
    "TintedTextButton": {"background": ".", "interactiveColor": "MangoTint", "nonInteractiveColor": "OffTint", "text": ".",
                         "formatType": "capitalFirst"}, "Text": {}})"));
  auto& button = Show<TintedTextButton>("Upper");
  // Capitals after the first letter are lowered, an empty text stays empty, and letters beyond
  // ASCII change case too, so working byte by byte would fail on the last pair.
  for (const auto& [text, shown] : {std::pair{"hELLO wORLD", "Hello world"}, {"", ""}, {"éTÉ", "Été"}}) {
    button.SetText(text);
    EXPECT_EQ(button.GetComponent<Text>()->Content, shown);
  }
}

TEST_F(Buttons, ColoursFollowTheState) {
  auto& generic = Show<GenericButton>("GenericButton");
  auto& ground = *generic.GetComponent<CustomTintedImage>();
  const auto& icon = *generic.Object().Find("Content/Icon");
  // This compares the material itself, not its colours; it holds because the image and the tint
  // hand out the same shared object.
  EXPECT_EQ(ground.Material(), Assets::Named<TwoColorTintedColor>("MangoTint").GetMaterial(nullptr));
  generic.SetInteractable(false);
  EXPECT_EQ(ground.Material(), Assets::Named<TwoColorTintedColor>("OffTint").GetMaterial(nullptr));
  generic.SetTextAndIcon("Go", Sprite::Named("Icons/play"), false);
  EXPECT_TRUE(icon.IsActive());
  // With false as the last argument the icon becomes the second child of its parent.
  EXPECT_EQ(icon.SiblingIndex(), 1u);
  generic.SetTextAndIcon("Go", nullptr);
  EXPECT_FALSE(icon.IsActive());

  auto& tinted = Show<CustomTintedButton>("TintedButton");
  auto& red = Assets::Named<TwoColorTintedColor>("RedTint");
  auto& gradient = *tinted.GetComponent<UIGradient>();
  // Remembered before the override, because clearing the override with null has to bring back
  // exactly this colour.
  const Colour own = gradient.Color1();
  tinted.SetOverrideColor(&red);
  EXPECT_EQ(gradient.Color1(), red.Tint1);
  tinted.SetOverrideColor(nullptr);
  EXPECT_EQ(gradient.Color1(), own);
}

TEST_F(Buttons, ImagesOfOneColourChangeTogether) {
  auto& one = *Show("GenericButton").GetComponent<CustomTintedImage>();
  auto& other = *Show("GenericButton").GetComponent<CustomTintedImage>();
  // Only one image is animated, yet the other shows the new level, as both draw with one material.
  // Code that changes a material therefore changes its other users as well.
  one.DOBlendLevel(0.25f, 0.2f);
  Pass(0.3);
  EXPECT_FLOAT_EQ(other.Material()->NumberOf("_BlendLevel"), 0.25f);
  // With a material of its own the image leaves the shared one, so the 0.5 set next must not show
  // on the other.
  one.SetMaterial(std::make_shared<Material>());
  one.SetBlendLevel(0.5f);
  EXPECT_FLOAT_EQ(other.Material()->NumberOf("_BlendLevel"), 0.25f);
}

TEST_F(Buttons, GradientsPaintCorners) {
  const auto paint = [](MeshEffect& effect, Vector2 pivot) {
    // Size and pivot come first because the rectangle is measured from the pivot: with size 200 by
    // 100 and pivot (0.5, 0.5) it runs from (-100, -50) to (100, 50).
    effect.Transform().SetSize({200, 100});
    effect.Transform().Pivot = pivot;
    const Rect area = effect.Transform().Rect();
    // The order is top left, top right, bottom left, bottom right, and the shades are listed in
    // the same order. The red channel is enough, since white and black differ in it.
    Vertex corners[] = {{{area.x, area.Max().y}}, {area.Max()}, {area.Min()}, {{area.Max().x, area.y}}};
    effect.Change(corners);
    std::string shades;
    for (const Vertex& corner : corners) shades += fmt::format("{} ", std::round(corner.colour.r * 100) / 100);
    return shades;
  };
  auto& down = GameObject::Make("Y").AddComponent<GradientImageY>();
  down.SetGradientColors(White, Black);
  EXPECT_EQ(paint(down, {0.5f, 0.5f}), "1 1 0 0 ");
  // The pivot decides the result. Here it lies on the top edge, no corner is above it, and all
  // four take the second colour. Likewise a pivot on the right edge further down leaves only the
  // first colour.
  EXPECT_EQ(paint(down, {0.5f, 1}), "0 0 0 0 ");
  auto& right = GameObject::Make("X").AddComponent<GradientImageX>();
  right.SetGradientColors(White, Black);
  EXPECT_EQ(paint(right, {0, 0.5f}), "1 0 1 0 ");
  EXPECT_EQ(paint(right, {1, 0.5f}), "1 1 1 1 ");

  const auto turned = [&](int angle) -> MeshEffect& {
    // The angle is part of the name so that the two templates don't share one; the doubled braces
    // are how fmt writes a literal brace.
    return *Read("Turned" + std::to_string(angle),
                 fmt::format(R"({{"UIGradient": {{"color2": "#000000", "angle": {}}}}})", angle))
                .GetComponent<MeshEffect>();
  };
  EXPECT_EQ(paint(turned(0), {0.5f, 0.5f}), "1 1 0 0 ");
  // A quarter turn moves the first colour from the top to the right, and unlike the image
  // gradients above, an off-centre pivot changes nothing.
  EXPECT_EQ(paint(turned(90), {0.2f, 0.7f}), "0 1 0 1 ");
}

TEST_F(Buttons, GradientsBlendFromWhereTheyAre) {
  GameObject& ground = GameObject::Make("Ground");
  auto& gradient = ground.AddComponent<GradientImageY>();
  auto& animation = ground.AddComponent<GradientAnimation>();
  gradient.SetGradientColors(Black, Black);
  animation.AnimateTo(White, White, 1);
  Pass(0.5);
  // The blend is interrupted halfway, and the next one has to start from this shade instead of
  // jumping to either end.
  const float reached = gradient.Color1().r;
  EXPECT_NEAR(reached, 0.5f, 0.05f);
  animation.AnimateTo(Black, White, 1);
  Pass(0.1);
  // A linear blend from 0.5 to 0 would have dropped by about 0.05 by now; the tolerance of 0.02
  // also demands a gentle start.
  EXPECT_NEAR(gradient.Color1().r, reached, 0.02f);
  Pass(1);
  EXPECT_EQ(gradient.Color1(), Black);
  EXPECT_EQ(gradient.Color2(), White);
}

TEST_F(Buttons, AnyTouchClosesTheBubble) {
  auto& info = Show<InfoButton>("InfoButton");
  const GameObject& bubble = *info.Object().Find("Bubble");
  RunFrame();
  EXPECT_FALSE(bubble.IsActive());
  Tap(*info.Object().Find("Open"));
  // Long enough for the opening animation to end, since scale and alpha are compared with their
  // final values.
  Pass(0.5);
  EXPECT_TRUE(bubble.IsActive());
  EXPECT_FLOAT_EQ(bubble.Transform.Scale.x, 1);  // scaled and faded in one
  EXPECT_FLOAT_EQ(bubble.GetComponent<CanvasGroup>()->Alpha, 1);
  Tap(Vector2{5, 5});
  Pass(0.3);
  EXPECT_FALSE(bubble.IsActive());
}

TEST_F(Buttons, ATouchIsEnoughForATouchButton) {
  GameObject& tile = Read("Tile", R"({"rect": {"size": [200, 200]}, "Image": {}, "TouchButton": {}})");
  int touched = 0;
  tile.GetComponent<TouchButton>()->OnClick.Add([&] { ++touched; });
  // The finger goes down away from the tile and then slides onto it. The frame in between lets the
  // press be handled before the move.
  Input::PointerDown({5, 5});
  RunFrame();
  Input::PointerMove(tile.Transform.Position());
  Pass(0.15);
  EXPECT_EQ(touched, 1);
  EXPECT_LT(tile.Transform.Scale.x, 0.95f);
  // The tile returns to full size although the finger was never lifted.
  Pass(0.4);
  EXPECT_FLOAT_EQ(tile.Transform.Scale.x, 1);
}

}  // namespace
}  // namespace vexmo::ui
