/*
 * Follows views through displayers that keep a stack, wait for a hide to end, or switch between
 * pages, and through the fullscreen transition. The views note their lifecycle events, and the
 * tests compare these notes as text, so the order of events is part of what is promised. Models
 * and callbacks passed along show up in the same way. Later tests break the normal course with a
 * lost hide or a throwing callback and check that the displayers still go on.
 */
#include "engine/Engine.h"
#include "engine/objects/Template.h"
#include "tests/support/Pass.h"
#include "tests/ui/ViewTrace.h"
#include "ui/displayers/UISequenceDisplayer.h"
#include "ui/displayers/UIStackDisplayer.h"
#include "ui/pages/UIPageDisplayer.h"
#include "ui/system/FullscreenTransition.h"

namespace vexmo::ui {
namespace {

class DisplayerTest : public ViewTest {
 protected:
  template <class Displayer>
  Displayer& Make(const Json& settings = Json::object()) {
    // The component's type name is the JSON key, so one helper serves all displayer types. Each
    // call registers "Frame" anew and instantiates it at once.
    Templates::Add("Frame", {{"rect", {{"anchor", "stretch"}}}, {TypeName<Displayer>(), settings}});
    auto& displayer = *Instantiate(Templates::Named("Frame")).template GetComponent<Displayer>();
    Pass(0.02);
    return displayer;
  }
  static ViewModelRef Model(const char* text) { return std::make_shared<TracedModel>(text); }
};

TEST_F(DisplayerTest, ReusesItsViews) {
  auto& displayer = Make<UIStackDisplayer>();
  const auto* a = displayer.ShowView(&View("A"), Model("1"));
  // Reading the notes also empties them, so a bare call drops those of the preparation.
  Heard();
  // Showing the view that is already current returns the same object and notes nothing, not even
  // the second model.
  EXPECT_EQ(displayer.ShowView(&View("A"), Model("2")), a);
  EXPECT_EQ(Heard(), "");

  displayer.ShowView(&View("B"));
  Heard();
  EXPECT_EQ(displayer.ShowView(&View("A")), a);
  EXPECT_EQ(Heard(), "A parents, B will-hide, A will-show, A shown, B hidden");
  // A, B and A again leave two entries, not three, because A is reused.
  EXPECT_EQ(displayer.Stack().Count(), 2);
  displayer.ShowView(&View("B"), Model("3"));
  EXPECT_THAT(Heard(), testing::StartsWith("B parents, B model 3"));
}

TEST_F(DisplayerTest, ReplacesAViewByAFreshCopy) {
  auto& displayer = Make<UIStackDisplayer>();
  const auto* old = displayer.ShowView(&View("A"), Model("1"));
  Heard();
  displayer.ShowClone(&View("A"), Model("2"));
  EXPECT_NE(displayer.GetCurrentView(), old);
  // The old copy is destroyed a little after the call, so time has to pass before its last note
  // can be read.
  Pass(0.02);
  EXPECT_EQ(Heard(), "A parents, A model 2, A will-hide, A will-show, A shown, A hidden, A destroyed");
}

TEST_F(DisplayerTest, GoesBackToAViewBelow) {
  auto& displayer = Make<UIStackDisplayer>();
  for (const char* name : {"A", "B", "C"}) displayer.ShowView(&View(name));
  Heard();
  EXPECT_FALSE(displayer.ShowPersistedFromStack(View("D")));
  EXPECT_TRUE(displayer.ShowPersistedFromStack(View("A")));
  // B is dropped from the stack without a note, since it was covered already. Going back announces
  // the arriving view before the leaving one, the reverse of ShowView above.
  EXPECT_EQ(Heard(), "A will-show, C will-hide, C hidden, A shown");
  EXPECT_EQ(displayer.Stack().Count(), 1);
}

TEST_F(DisplayerTest, WhatIsCoveredBeforeItWasSeenDoesntShineThrough) {
  auto& displayer = Make<UIStackDisplayer>({{"animationShow", "FullscreenShow"}, {"animationHide", "FullscreenHide"}});
  const auto* below = displayer.ShowView(&View("A"));
  // B comes at once, while A's show animation has had no time to run. A must be made invisible all
  // the same, and become visible again on the way back.
  displayer.ShowView(&View("B"));
  EXPECT_FALSE(below->Canvas()->IsVisible);
  Pass(0.5);
  displayer.NavigateBack();
  EXPECT_TRUE(below->Canvas()->IsVisible);
}

TEST_F(DisplayerTest, SequenceShowsTheLastThatWaits) {
  auto& displayer = Make<UISequenceDisplayer>();
  // Hiding A takes time with this animation, which opens the gap in which B and C have to wait.
  displayer.ShowView(&View("A", {{"UIViewAnimator", {{"overrideHide", "PopupHide"}}}}));
  Heard();
  std::string shown;
  const Action<UIViewController*> tell(&displayer, [&](const UIViewController* view) { shown += view->GetTag(); });
  displayer.ShowView(&View("B"), {}, nullptr, {}, tell);
  displayer.ShowView(&View("C"), Model("1"), nullptr, {}, tell);
  EXPECT_EQ(Heard(), "A will-hide");
  Pass(0.6);
  // Of the waiting views only the last is shown. B leaves no note, and its callback isn't called
  // either.
  EXPECT_EQ(Heard(), "A hidden, C parents, C model 1, C will-show, C shown");
  EXPECT_EQ(shown, "C");
}

TEST_F(DisplayerTest, PagesOutsideTheBarArePassedOver) {
  // The page templates must exist before the displayer is made, because its settings refer to them
  // by name.
  View("B", {{"TracedView", {{"showInNavBar", false}}}});
  for (const char* name : {"A", "C"}) View(name);
  auto& displayer = Make<UIPageDisplayer>({{"pages", {"@A", "@B", "@C"}}});
  std::string changes;
  displayer.OnPageChanged.Add({&displayer, [&](int index) { changes += std::to_string(index); }});

  EXPECT_EQ(displayer.ShowIndex(1)->GetTag(), "C");
  // Index 1 is B, which is passed over in the direction of travel: the first call ends at C, the
  // second comes from C and ends at A.
  EXPECT_EQ(displayer.ShowIndex(1)->GetTag(), "A");
  EXPECT_EQ(displayer.ShowTag("C")->GetTag(), "C");
  Heard();
  // Asking for the current page counts as a tap on it and not as a change, so this call adds
  // nothing to the text compared below.
  EXPECT_EQ(displayer.ShowIndex(2)->GetTag(), "C");
  EXPECT_EQ(Heard(), "C tapped");
  EXPECT_EQ(displayer.ShowIndex(3), nullptr);
  EXPECT_EQ(changes, "202");
}

TEST_F(DisplayerTest, CloudsCoverTheScreenWhileTimeStands) {
  Instantiate(Templates::Named("FullscreenTransition"));
  FullscreenTransition& transition = *FullscreenTransition::Instance();
  // With game time standing still, the transition can only finish if it runs on unscaled time.
  Clock::SetTimeScale(0);
  int covered = 0;
  const auto start = [&] {
    transition.StartFullscreenTransition(FullscreenTransitionType::Clouds, {&transition, [&] { ++covered; }});
  };
  start();
  Pass(0.3);
  start();  // a second one doesn't leave the first one's clouds behind
  EXPECT_EQ(covered, 0);
  Pass(0.6);
  EXPECT_EQ(covered, 1);
  EXPECT_TRUE(transition.Object().IsActive());
  Pass(1.5);
  // Both starts get their callback, one each, although the second began while the first was still
  // covering the screen.
  EXPECT_EQ(covered, 2);
  EXPECT_FALSE(transition.Object().IsActive());
  EXPECT_EQ(transition.Object().ChildCount(), 0u);

  Clock::SetTimeScale(1);
  start();
  Pass(0.82);
  ASSERT_EQ(covered, 3);
  support::Pass(clock, 2, 1);  // the first pictures of what was exchanged are slow
  // The sky must still be opaque after the slow pictures; if they counted in full, the clouds
  // would be gone before anyone saw them part.
  EXPECT_FLOAT_EQ(transition.Object().Find("CloudsTransition/Sky")->GetComponent<Graphic>()->Colour().a, 1);
  Pass(1);
  EXPECT_FALSE(transition.Object().IsActive());

  transition.StartFullscreenTransition(FullscreenTransitionType::Clouds,
                                       {&transition, [] { throw std::runtime_error("there is no such scene"); }});
  // The exception must not escape into this pass, and the clouds have to be removed in spite of
  // it.
  Pass(2.5);
  EXPECT_EQ(transition.Object().ChildCount(), 0u);
}

TEST_F(DisplayerTest, SequenceGoesOnWhenAHideNeverEnds) {
  auto& displayer = Make<UISequenceDisplayer>();
  displayer.ShowView(&View("A", {{"UIViewAnimator", {{"overrideHide", "PopupHide"}}}}));
  UIViewController& first = *displayer.GetCurrentView();
  displayer.ShowView(&View("B"));
  // Takes away the calls that would end A's hide, so B can only appear if the displayer doesn't
  // rely on them.
  first.Animator().CancelDelayedCalls();
  Pass(0.1);
  ASSERT_TRUE(displayer.Stack().IsCurrentView("B"));

  displayer.GetCurrentView()->OnWillHide.Add([] { throw std::runtime_error("a listener"); });
  // The listener's exception reaches the caller, but must not leave the displayer waiting for
  // good: D is shown afterwards.
  EXPECT_ANY_THROW(displayer.ShowView(&View("C")));
  displayer.ShowView(&View("D"));
  Pass(0.1);
  EXPECT_TRUE(displayer.Stack().IsCurrentView("D"));
}

}  // namespace
}  // namespace vexmo::ui
