/*
 * Plays widgets on a clock that the test moves, and checks how they look at chosen moments. A
 * widget comes from a named template or from JSON in the test, is set going, and Pass lets its
 * time run. Many checks stand shortly before and shortly after a change is due, so a new duration
 * in a widget or its template can break them. Callbacks append words to a text or raise a count,
 * which shows both whether and how often they ran.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "services/bus/Broadcaster.h"
#include "services/spare/ResizeWithParent.h"
#include "tests/support/Finger.h"
#include "tests/ui/WidgetTest.h"
#include "ui/widgets/effects/AnimationActivator.h"
#include "ui/widgets/effects/Confetti.h"
#include "ui/widgets/effects/LoaderSmall.h"
#include "ui/widgets/effects/MorphableTransform.h"
#include "ui/widgets/effects/ShowHideAnimation.h"
#include "ui/widgets/themes/ThemableView.h"
#include "ui/widgets/toggles/CarouselIndicatorBar.h"
#include "ui/widgets/toggles/NonPersistedToggle.h"
#include "ui/widgets/toggles/ToggleComponent.h"

namespace vexmo::ui {
namespace {

class Widgets : public WidgetTest {};

TEST_F(Widgets, ShowingTellsWhenTheLastPartHasCome) {
  auto& animation = *Read("Parts", R"({"children": [{"name": "One"}, {"name": "Two"}], "ShowHideAnimation": {
    "show": [{"scale": "One"}, {"scale": "Two", "delay": 0.1}], "hide": [{"scale": "One"}]}})")
                         .GetComponent<ShowHideAnimation>();
  std::string told;
  // "Two" starts 0.1 s after "One". If both take equally long, "One" is done at 0.32 s while "Two"
  // still runs, so the silence there shows that the callback waits for the last part.
  animation.Show(Action<>([&] { told += "shown "; }));
  Pass(0.32);
  EXPECT_EQ(told, "");
  Pass(0.05);
  EXPECT_EQ(told, "shown ");
  // With 0.5 as first argument the object is still active after 0.7 s and inactive by 0.8 s,
  // although only one part has to go.
  animation.Hide(0.5f, Action<>([&] { told += "hidden"; }));
  Pass(0.7);
  EXPECT_TRUE(animation.Object().IsActive());
  Pass(0.1);
  EXPECT_FALSE(animation.Object().IsActive());
  EXPECT_EQ(told, "shown hidden");
}

// The card starts inactive and both its clips last 0.3 s. Activating makes the object active at
// once, while IsActivated turns true only when the clip is through; hiding keeps the object active
// until its clip has ended.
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
  // The callback adds "hidden" only if the card is inactive by then, so the final text also proves
  // that the card goes before the callback runs.
  services::CustomActivate(card, false, Action<>([&] { told += card.IsActive() ? "" : "hidden"; }));
  // 0.2 s is within the 0.3 s clip, and the next 0.2 s go past its end.
  Pass(0.2);
  EXPECT_TRUE(card.IsActive());
  Pass(0.2);
  EXPECT_EQ(told, "shown hidden");
}

TEST_F(Widgets, APartKeepsItsShareOfTheParent) {
  GameObject& child = *Read("Share", R"({"rect": {"size": [200, 300]}, "children": [{"name": "Part", "ResizeWithParent":
    {"sizeOffsetPercent": [0.5, 0.5], "positionOffset": [10, 20]}}]})")
                           .Find("Part");
  // Half of the parent's 200 by 300 is 100 by 150.
  EXPECT_EQ(child.Transform.Size(), Vector2(100, 150));
  EXPECT_EQ(child.Transform.AnchoredPosition, Vector2(10, 30));
  child.Transform.SetSize({1, 1});
  // With the parent unchanged, Refresh leaves the size that was just set by hand.
  child.GetComponent<services::ResizeWithParent>()->Refresh();
  EXPECT_EQ(child.Transform.Size(), Vector2(1, 1));
}

TEST_F(Widgets, ASwitchSlidesFromTheFarEnd) {
  auto& toggle = Show<ToggleComponent>("Switch");
  // The knob's places at 40 and -40 are checked against this width, so the two belong together.
  toggle.Transform().SetWidth(200);
  const auto knob = [&] { return toggle.Object().Find("Knob")->Transform.LocalPosition().x; };
  // No value is given, so the switch flips, from off to on, and returns its new state. With true
  // as second argument the knob is in place without a frame passing.
  EXPECT_TRUE(toggle.Toggle({}, true));
  EXPECT_FLOAT_EQ(knob(), 40);
  // The switch is already on, yet setting it on slides the knob again: one frame later it is near
  // -40, and it ends at 40.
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
  // Lets the colours settle first, then writes one character for each dot: x for the colour of the
  // current page, a full stop for another.
  const auto selected = [&] {
    Pass(0.6);
    std::string dots;
    for (const GameObject* dot : bar.Object().Children())
      dots += dot->GetComponent<Image>()->Colour() == *ParseColour("#4F7AE7") ? 'x' : '.';
    return dots;
  };
  // A single page needs no dots, so there are no children to read.
  bar.Init(1, 0);
  EXPECT_EQ(selected(), "");
  bar.Init(3, 1);
  EXPECT_EQ(selected(), ".x.");
  // The same number of pages again leaves the mark where it was, on the second dot, although 0 is
  // passed.
  bar.Init(3, 0);
  EXPECT_EQ(selected(), ".x.");
  // Two calls with no frame between them: the later one wins, and no trace of the dot at 2
  // remains.
  bar.SetCurrent(2);
  bar.SetCurrent(0);
  EXPECT_EQ(selected(), "x..");
  // A page beyond the last dot is accepted and leaves no dot marked.
  bar.SetCurrent(7);
  EXPECT_EQ(selected(), "...");
}

TEST_F(Widgets, TheLoaderBobsWhileItIsNeeded) {
  auto& loader = Show<LoaderSmall>("LoaderDots");
  const Image& dot = *loader.Object().Find("Dots/One/Dot")->GetComponent<Image>();
  const auto& group = *loader.GetComponent<CanvasGroup>();
  // The loader itself becomes visible, but its dots stay clear when only the text is wanted.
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
  // While the object is inactive the dot must keep its height for the whole 0.3 s; once active
  // again it has to move on within 0.1 s.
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
  // The second burst starts at 5 s. At 10.1 s the first has gone and one child is left; at 15.1 s
  // the second has gone too, and the object switches itself off.
  Confetti::Instance()->ShowConfetti();
  Pass(5.1);
  EXPECT_EQ(confetti.Object().ChildCount(), 1u);
  EXPECT_TRUE(confetti.Object().IsActive());
  Pass(5);
  EXPECT_EQ(confetti.Object().ChildCount(), 0u);
  EXPECT_FALSE(confetti.Object().IsActive());
}

TEST_F(Widgets, ATrailIsGoneWithItsLastSpark) {
  // The trail goes from -300 to about 0 in 0.3 s, roughly 1000 a second, so it arrives near 0.6 s.
  // Sparks live 0.5 s, so the last is gone near 1.1 s: the object is still active at 0.8 s and
  // inactive at 1.3 s.
  GameObject& trail = Read("Trail", R"({"Particles": {"playing": true, "rate": 50, "life": 0.5},
    "MoveTransformOverTime": {"particles": "."}})");
  EXPECT_EQ(trail.Transform.AnchoredPosition, Vector2(-300, 0));
  Pass(0.3);
  EXPECT_NEAR(trail.Transform.AnchoredPosition.x, 0, 20);
  Pass(0.5);
  EXPECT_GE(trail.Transform.AnchoredPosition.x, 300);
  EXPECT_TRUE(trail.IsActive());
  Pass(0.5);
  EXPECT_FALSE(trail.IsActive());
}

TEST_F(Widgets, ALogoMorphsThereAndBack) {
  GameObject& logo = *Read("Splash", R"({"children": [
    {"name": "Logo", "rect": {"position": [0, 100]},
     "MorphableTransform": {"alternative": "../Small", "positionDuration": 0.2, "sizeDuration": 0.4}},
    {"name": "Small", "rect": {"position": [50, 700], "scale": 0.5}}]})")
                          .Find("Logo");
  auto& morph = *logo.GetComponent<MorphableTransform>();
  int completed = 0;
  RunFrame();
  // The position takes 0.2 s and the size 0.4 s. At 0.3 s the logo is in its new place but the
  // callback still waits for the size; by 0.5 s both are done and it has run once.
  morph.MorphTo(MorphableTransform::Target::Alternative, Action<>([&] { ++completed; }));
  Pass(0.3);
  EXPECT_EQ(logo.Transform.AnchoredPosition, Vector2(50, 700));
  EXPECT_EQ(completed, 0);
  Pass(0.2);
  EXPECT_FLOAT_EQ(logo.Transform.Scale.x, 0.5f);
  EXPECT_EQ(completed, 1);
  // The way back takes no time: place and scale are checked without a frame between.
  morph.ResetToOriginalTransform();
  EXPECT_EQ(logo.Transform.AnchoredPosition, Vector2(0, 100));
  EXPECT_FLOAT_EQ(logo.Transform.Scale.x, 1);
}

class Themes : public ThemeSource {
 public:
  // A given id wins whoever the player is; only without one does isLocalPlayer choose between
  // "Own" and "Other".
  ThemeData& GetThemeWithId(const std::optional<std::string>& id, bool isLocalPlayer) const override {
    return Assets::Named<ThemeData>(id.value_or(isLocalPlayer ? "Own" : "Other"));
  }
};

TEST_F(Widgets, ThemesBelongToThePlayerWhoIsShown) {
  Assets::Make<Themes>("Catalogue");
  Assets::Make<ThemeData>("Own", ParseJson(R"({"id": "Own", "colours": {"text": "#FF0000"}})"));
  Assets::Make<ThemeData>("Other", ParseJson(R"({"id": "Other", "colours": {"text": "#00FF00"}})"));
  Assets::Make<ThemeData>("Sky",
                          ParseJson(R"({"id": "Sky", "sprite": "Clouds/cloud-1", "colours": {"text": "#0000FF"}})"));
  // "Name" is inactive, so the theme has to reach parts that are not being shown.
  GameObject& object = Read("Themed", R"({"ThemableView": {"themes": "Catalogue"}, "children": [
    {"name": "Name", "active": false, "Text": {}, "ThemableText": {}},
    {"name": "Ground", "Image": {}, "GradientImageY": {}, "ThemableGradientY": {"background": true}}]})");
  auto& view = *object.GetComponent<ThemableView>();
  const auto shown = [&] { return ColourText(object.Find("Name")->GetComponent<Text>()->Colour()); };
  // No cosmetics means no id, so the player who is not local gets "Other". Its colour has six
  // digits in the JSON and reads back with FF for full alpha.
  view.SetThemeForUser(nullptr, false);
  EXPECT_EQ(shown(), "#00FF00FF");
  services::CosmeticsPublicData cosmetics;
  cosmetics.GetThemeData().ThemeId = "Sky";
  view.SetThemeForUser(&cosmetics, false);
  EXPECT_EQ(shown(), "#0000FFFF");
  EXPECT_FALSE(object.Find("Ground")->GetComponent<Image>()->IsEnabled());  // the theme's picture covers it
  // "Own" has no sprite, so the ground that "Sky" covered has to come back.
  view.SetThemeForUser(nullptr, true);
  EXPECT_EQ(shown(), "#FF0000FF");
  EXPECT_TRUE(object.Find("Ground")->GetComponent<Image>()->IsEnabled());
}

}  // namespace

const Register<Themes, ThemeData> registered({"TestThemes", "TestTheme"});

}  // namespace vexmo::ui
