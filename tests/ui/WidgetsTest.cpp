#include <gmock/gmock.h>

#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/objects/Template.h"
#include "services/activation/ResizeWithParent.h"
#include "services/audio/AudioManager.h"
#include "services/bus/Broadcaster.h"
#include "tests/support/Finger.h"
#include "ui/widgets/buttons/GenericButton.h"
#include "ui/widgets/buttons/InfoButton.h"
#include "ui/widgets/buttons/TintedButton.h"
#include "ui/widgets/buttons/TouchButton.h"
#include "ui/widgets/effects/AnimationActivator.h"
#include "ui/widgets/effects/Confetti.h"
#include "ui/widgets/effects/LoaderSmall.h"
#include "ui/widgets/looks/Colors.h"
#include "ui/widgets/looks/GradientImage.h"
#include "ui/widgets/themes/ThemableParts.h"
#include "ui/widgets/toggles/CarouselIndicatorBar.h"
#include "ui/widgets/toggles/ToggleComponent.h"

namespace vexmo::ui {
namespace {

constexpr Colour white{1, 1, 1, 1}, black{0, 0, 0, 1};

class Widgets : public testing::Test {
 protected:
  Widgets() {
    Clock::Use(&clock);
    RunFrame();
  }

  void Pass(double seconds) {
    for (double end = clock.SinceStart() + seconds - 0.005; clock.SinceStart() < end;) {
      clock.Advance(0.01);
      RunFrame();
    }
  }
  static GameObject& Show(const std::string& name) { return Instantiate(Templates::Named(name)); }
  template <class T>
  static T& Show(const std::string& name) {
    return *Show(name).template GetComponentInChildren<T>(true);
  }
  static GameObject& Read(const std::string& name, const char* view) {
    Templates::Add(name, ParseJson(view));
    return Show(name);
  }

  ManualClock clock;
};

TEST_F(Widgets, PressedButtonsShrinkByTheirSize) {
  auto& button = Show<VXButton>("MangoButton");
  const std::tuple<Vector2, float> cases[] = {{{400, 100}, 0.95f}, {{100, 50}, 0.92f}, {{1000, 200}, 0.98f}};
  for (const auto& [size, scale] : cases) {
    button.Transform().SetSize(size);
    Input::PointerDown(button.Transform().Position());
    Pass(0.3);
    EXPECT_FLOAT_EQ(button.Transform().Scale.x, scale);
    Input::PointerUp(button.Transform().Position());
    Pass(0.3);
    EXPECT_FLOAT_EQ(button.Transform().Scale.x, 1);
  }
}

TEST_F(Widgets, AButtonThatIsOffClicksButDoesNothing) {
  auto& manager = GameObject::Make("Audio").AddComponent<services::AudioManager>();
  auto& click = *manager.GetAudioData(services::AudioEnum::DefaultButtonForward);
  auto& button = Show<VXButton>("MangoButton");
  int clicks = 0;
  std::string told;
  button.OnClick.Add([&] { ++clicks; });
  button.OnInteractableChanged.Add([&](bool isOn) { told += isOn ? "on " : "off "; });
  button.SetInteractable(false);
  button.SetInteractable(false);
  Tap(button.Object());
  EXPECT_EQ(clicks, 0);
  EXPECT_TRUE(manager.IsAudioPlaying(click));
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
  EXPECT_EQ(std::tuple(clicks, hidden), std::tuple(1, 1));
}

TEST_F(Widgets, LabelsGetTheirCapitals) {
  Templates::Add("Upper", ParseJson(R"({"CustomTintedImage": {}, "VXButton": {},
    "TintedTextButton": {"background": ".", "interactiveColor": "MangoTint", "nonInteractiveColor": "OffTint", "text": ".",
                         "formatType": "capitalFirst"}, "Text": {}})"));
  auto& button = Show<TintedTextButton>("Upper");
  for (const auto& [text, shown] : {std::pair{"hELLO wORLD", "Hello world"}, {"", ""}, {"éTÉ", "Été"}}) {
    button.SetText(text);
    EXPECT_EQ(button.GetComponent<Text>()->Content, shown);
  }
}

TEST_F(Widgets, ColoursFollowTheState) {
  auto& generic = Show<GenericButton>("GenericButton");
  auto& ground = *generic.GetComponent<CustomTintedImage>();
  const auto& icon = *generic.Object().Find("Content/Icon");
  EXPECT_EQ(ground.Material(), Assets::Named<TwoColorTintedColor>("MangoTint").GetMaterial(nullptr));
  generic.SetInteractable(false);
  EXPECT_EQ(ground.Material(), Assets::Named<TwoColorTintedColor>("OffTint").GetMaterial(nullptr));
  generic.SetTextAndIcon("Go", Sprite::Named("Icons/play"), false);
  EXPECT_TRUE(icon.IsActive());
  EXPECT_EQ(icon.SiblingIndex(), 1u);
  generic.SetTextAndIcon("Go", nullptr);
  EXPECT_FALSE(icon.IsActive());

  auto& tinted = Show<CustomTintedButton>("TintedButton");
  auto& red = Assets::Named<TwoColorTintedColor>("RedTint");
  auto& gradient = *tinted.GetComponent<UIGradient>();
  const Colour own = gradient.Color1();
  tinted.SetOverrideColor(&red);
  EXPECT_EQ(gradient.Color1(), red.Tint1);
  tinted.SetOverrideColor(nullptr);
  EXPECT_EQ(gradient.Color1(), own);
}

TEST_F(Widgets, ImagesOfOneColourChangeTogether) {
  auto& one = *Show("GenericButton").GetComponent<CustomTintedImage>();
  auto& other = *Show("GenericButton").GetComponent<CustomTintedImage>();
  one.DOBlendLevel(0.25f, 0.2f);
  Pass(0.3);
  EXPECT_FLOAT_EQ(other.Material()->NumberOf("_BlendLevel"), 0.25f);
  one.SetMaterial(std::make_shared<Material>());
  one.SetBlendLevel(0.5f);
  EXPECT_FLOAT_EQ(other.Material()->NumberOf("_BlendLevel"), 0.25f);
}

TEST_F(Widgets, GradientsPaintCorners) {
  const auto paint = [](MeshEffect& effect, Vector2 pivot) {
    effect.Transform().SetSize({200, 100});
    effect.Transform().Pivot = pivot;
    const Rect area = effect.Transform().Rect();
    Vertex corners[] = {{{area.x, area.Max().y}}, {area.Max()}, {area.Min()}, {{area.Max().x, area.y}}};
    effect.Change(corners);
    std::string shades;
    for (const Vertex& corner : corners) shades += fmt::format("{} ", std::round(corner.colour.r * 100) / 100);
    return shades;
  };
  auto& down = GameObject::Make("Y").AddComponent<GradientImageY>();
  down.SetGradientColors(white, black);
  EXPECT_EQ(paint(down, {0.5f, 0.5f}), "1 1 0 0 ");
  EXPECT_EQ(paint(down, {0.5f, 1}), "0 0 0 0 ");
  auto& right = GameObject::Make("X").AddComponent<GradientImageX>();
  right.SetGradientColors(white, black);
  EXPECT_EQ(paint(right, {0, 0.5f}), "1 0 1 0 ");
  EXPECT_EQ(paint(right, {1, 0.5f}), "1 1 1 1 ");

  const auto turned = [&](int angle) -> MeshEffect& {
    return *Read("Turned" + std::to_string(angle),
                 fmt::format(R"({{"UIGradient": {{"color2": "#000000", "angle": {}}}}})", angle).c_str()).GetComponent<MeshEffect>();
  };
  EXPECT_EQ(paint(turned(0), {0.5f, 0.5f}), "1 1 0 0 ");
  EXPECT_EQ(paint(turned(90), {0.2f, 0.7f}), "0 1 0 1 ");
}

TEST_F(Widgets, GradientsBlendFromWhereTheyAre) {
  GameObject& ground = GameObject::Make("Ground");
  auto& gradient = ground.AddComponent<GradientImageY>();
  auto& animation = ground.AddComponent<GradientAnimation>();
  gradient.SetGradientColors(black, black);
  animation.AnimateTo(white, white, 1);
  Pass(0.5);
  const float reached = gradient.Color1().r;
  EXPECT_NEAR(reached, 0.5f, 0.05f);
  animation.AnimateTo(black, white, 1);
  Pass(0.1);
  EXPECT_NEAR(gradient.Color1().r, reached, 0.02f);
  Pass(1);
  EXPECT_EQ(gradient.Color1(), black);
  EXPECT_EQ(gradient.Color2(), white);
}

TEST_F(Widgets, AnyTouchClosesTheBubble) {
  auto& info = Show<InfoButton>("InfoButton");
  const GameObject& bubble = *info.Object().Find("Bubble");
  RunFrame();
  EXPECT_FALSE(bubble.IsActive());
  Tap(*info.Object().Find("Open"));
  Pass(0.5);
  EXPECT_TRUE(bubble.IsActive());
  EXPECT_FLOAT_EQ(bubble.Transform.Scale.x, 1);  // scaled and faded in one
  EXPECT_FLOAT_EQ(bubble.GetComponent<CanvasGroup>()->Alpha, 1);
  Tap(Vector2{5, 5});
  Pass(0.3);
  EXPECT_FALSE(bubble.IsActive());
}

TEST_F(Widgets, ShowingTellsWhenTheLastPartHasCome) {
  auto& animation = *Read("Parts", R"({"children": [{"name": "One"}, {"name": "Two"}], "ShowHideAnimation": {
    "show": [{"scale": "One"}, {"scale": "Two", "delay": 0.1}], "hide": [{"scale": "One"}]}})").GetComponent<ShowHideAnimation>();
  std::string told;
  animation.Show(Action<>([&] { told += "shown "; }));
  Pass(0.32);
  EXPECT_EQ(told, "");
  Pass(0.05);
  EXPECT_EQ(told, "shown ");
  animation.Hide(0.5f, Action<>([&] { told += "hidden"; }));
  Pass(0.7);
  EXPECT_TRUE(animation.Object().IsActive());
  Pass(0.1);
  EXPECT_FALSE(animation.Object().IsActive());
  EXPECT_EQ(told, "shown hidden");
}

TEST_F(Widgets, AnElementComesAndGoesWithItsClips) {
  Clips::Add("Appear", ParseJson(R"({"tracks": {".": {"scale": [[0, 0], [0.3, 1]]}}})"));
  Clips::Add("Vanish", ParseJson(R"({"tracks": {".": {"scale": [[0, 1], [0.3, 0]]}}})"));
  GameObject& card = Read("Animated", R"({"active": false, "ClipPlayer": {},
    "AnimationActivator": {"animation": ".", "show": "Appear", "hide": "Vanish"}})");
  std::string told;
  services::CustomActivate(card, true, Action<>([&] { told += "shown "; }));
  EXPECT_TRUE(card.IsActive());
  EXPECT_FALSE(services::IsActivated(card));
  Pass(0.4);
  EXPECT_TRUE(services::IsActivated(card));
  services::CustomActivate(card, false, Action<>([&] { told += card.IsActive() ? "" : "hidden"; }));
  Pass(0.2);
  EXPECT_TRUE(card.IsActive());
  Pass(0.2);
  EXPECT_EQ(told, "shown hidden");
}

TEST_F(Widgets, APartKeepsItsShareOfTheParent) {
  GameObject& child = *Read("Share", R"({"rect": {"size": [200, 300]}, "children": [{"name": "Part", "ResizeWithParent":
    {"sizeOffsetPercent": [0.5, 0.5], "positionOffset": [10, 20]}}]})").Find("Part");
  EXPECT_EQ(child.Transform.Size(), Vector2(100, 150));
  EXPECT_EQ(child.Transform.AnchoredPosition, Vector2(10, 30));
  child.Transform.SetSize({1, 1});
  child.GetComponent<services::ResizeWithParent>()->Refresh();
  EXPECT_EQ(child.Transform.Size(), Vector2(1, 1));
}

TEST_F(Widgets, ASwitchSlidesFromTheFarEnd) {
  auto& toggle = Show<ToggleComponent>("Switch");
  toggle.Transform().SetWidth(200);
  const auto knob = [&] { return toggle.Object().Find("Knob")->Transform.LocalPosition().x; };
  EXPECT_TRUE(toggle.Toggle({}, true));
  EXPECT_FLOAT_EQ(knob(), 40);
  EXPECT_TRUE(toggle.Toggle(true));
  Pass(0.02);
  EXPECT_NEAR(knob(), -40, 1);
  Pass(0.6);
  EXPECT_FLOAT_EQ(knob(), 40);
  EXPECT_FALSE(toggle.Toggle());
  Pass(0.6);
  EXPECT_FLOAT_EQ(knob(), -40);

  auto& box = Show<NonPersistedToggle>("CheckBox");
  Tap(box.Object());
  EXPECT_TRUE(box.GetValue());
}

TEST_F(Widgets, DotsShowWhichPageItIs) {
  auto& bar = Show<CarouselIndicatorBar>("CarouselDots");
  const auto selected = [&] {
    Pass(0.6);
    std::string dots;
    for (const GameObject* dot : bar.Object().Children())
      dots += dot->GetComponent<Image>()->Colour() == *ParseColour("#4F7AE7") ? 'x' : '.';
    return dots;
  };
  bar.Init(1, 0);
  EXPECT_EQ(selected(), "");
  bar.Init(3, 1);
  EXPECT_EQ(selected(), ".x.");
  bar.Init(3, 0);
  EXPECT_EQ(selected(), ".x.");
  bar.SetCurrent(2);
  bar.SetCurrent(0);
  EXPECT_EQ(selected(), "x..");
  bar.SetCurrent(7);
  EXPECT_EQ(selected(), "...");
}

TEST_F(Widgets, TheLoaderBobsWhileItIsNeeded) {
  auto& loader = Show<LoaderSmall>("LoaderDots");
  const Image& dot = *loader.Object().Find("Dots/One/Dot")->GetComponent<Image>();
  const auto& group = *loader.GetComponent<CanvasGroup>();
  loader.SetActiveOnlyText("Wait");
  Pass(0.2);
  EXPECT_FLOAT_EQ(group.Alpha, 1);
  EXPECT_FLOAT_EQ(dot.Colour().a, 0);
  loader.SetActive(false);
  Pass(0.2);
  EXPECT_FALSE(loader.Object().IsActive());
  loader.SetActive(true);
  EXPECT_FLOAT_EQ(dot.Colour().a, 1);  // although it began without dots
  Pass(0.2);
  const float height = dot.Transform().LocalPosition().y;
  loader.Object().SetActive(false);
  Pass(0.3);
  EXPECT_FLOAT_EQ(dot.Transform().LocalPosition().y, height);
  loader.Object().SetActive(true);
  Pass(0.1);
  EXPECT_NE(dot.Transform().LocalPosition().y, height);
}

TEST_F(Widgets, ConfettiLastsTenSeconds) {
  auto& confetti = Show<Confetti>("Confetti");
  EXPECT_FALSE(confetti.Object().IsActive());
  confetti.ShowConfetti();
  Pass(5);
  Confetti::Instance()->ShowConfetti();
  Pass(5.1);
  EXPECT_EQ(confetti.Object().ChildCount(), 1u);
  EXPECT_TRUE(confetti.Object().IsActive());
  Pass(5);
  EXPECT_EQ(confetti.Object().ChildCount(), 0u);
  EXPECT_FALSE(confetti.Object().IsActive());
}

class Themes : public ThemeSource {
 public:
  ThemeData& GetThemeWithId(const std::optional<std::string>& id, bool isLocalPlayer) const override {
    return Assets::Named<ThemeData>(id.value_or(isLocalPlayer ? "Own" : "Other"));
  }
};
const RegisterAsset<Themes> themes("TestThemes");
const RegisterAsset<ThemeData> theme("TestTheme");

TEST_F(Widgets, ThemesFollowThePlayer) {
  Assets::Make<Themes>("Catalogue");
  Assets::Make<ThemeData>("Own", ParseJson(R"({"id": "Own", "colours": {"text": "#FF0000"}})"));
  Assets::Make<ThemeData>("Other", ParseJson(R"({"id": "Other", "colours": {"text": "#00FF00"}})"));
  Assets::Make<ThemeData>("Sky", ParseJson(R"({"id": "Sky", "sprite": "Clouds/cloud-1", "colours": {"text": "#0000FF"}})"));
  GameObject& object = Read("Themed", R"({"ThemableView": {"themes": "Catalogue"}, "children": [
    {"name": "Name", "active": false, "Text": {}, "ThemableText": {}},
    {"name": "Ground", "Image": {}, "GradientImageY": {}, "ThemableGradientY": {"background": true}}]})");
  auto& view = *object.GetComponent<ThemableView>();
  const auto shown = [&] { return ColourText(object.Find("Name")->GetComponent<Text>()->Colour()); };
  view.SetThemeForUser(nullptr, false);
  EXPECT_EQ(shown(), "#00FF00FF");
  services::CosmeticsPublicData cosmetics;
  cosmetics.GetThemeData().ThemeId = "Sky";
  services::UserCosmeticsDataUpdatedMessage message;
  message.CosmeticsData = std::make_shared<services::CosmeticsPublicData>(cosmetics);
  services::Broadcaster::Publish(message);
  EXPECT_EQ(shown(), "#0000FFFF");
  EXPECT_FALSE(object.Find("Ground")->GetComponent<Image>()->IsEnabled());  // the theme's picture covers it
  services::Broadcaster::Publish(services::UserCosmeticsDataUpdatedMessage{});
  EXPECT_EQ(shown(), "#FF0000FF");
  EXPECT_TRUE(object.Find("Ground")->GetComponent<Image>()->IsEnabled());
}

}  // namespace
}  // namespace vexmo::ui
