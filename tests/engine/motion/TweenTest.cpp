/*
 * Moves tweens along a hand-driven clock and compares the box's transform, the values handed to
 * setters and a log of callbacks. A test builds tweens, lets time pass in frames and then reads
 * what has happened, so nothing moves between passes except what is applied at once. Groups,
 * routines, pausing, stopping from inside callbacks and the destruction of a target are all
 * covered through the same fixture.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/motion/Tween.h"
#include "tests/support/Pass.h"

namespace vexmo {
namespace {

// The order of the fields matters: scale refers into box and so has to come after it.
struct TweenTest : testing::Test {
  ManualClock clock;
  GameObject& box = GameObject::Make("Box");
  Vector3& scale = box.Transform.Scale;
  std::string log;

  TweenTest() {
    Clock::Use(&clock);
    RunFrame();
  }
  // A pass is one frame however long it is, which lets tests count setter calls.
  void Pass(double seconds) { support::Pass(clock, seconds, seconds); }
  // The returned action keeps the bare pointer, so the text has to outlive the tween, as a literal
  // does.
  Action<> Write(const char* text) {
    return [this, text] { log += text; };
  }
};

TEST_F(TweenTest, MovesFromWhereItIsWhenTheDelayEnds) {
  scale = {3, 3, 1};
  Tween::Scale(box, 2, 1).Ease(Ease::Linear).Delay(0.5).OnStart(Write("start ")).OnComplete(Write("end"));
  Pass(0.25);
  scale = {1, 1, 1};
  Pass(0.75);
  // The delay ended at 0.5 with the scale at 1, and half a second of the second has gone since: 1
  // + 0.5 · (2 - 1) = 1.5. Starting from the 3 it had at creation would give 2.5.
  EXPECT_FLOAT_EQ(scale.x, 1.5f);
  EXPECT_EQ(log, "start ");
  Pass(0.5);
  EXPECT_EQ(scale.x, 2);
  EXPECT_EQ(log, "start end");
}

TEST_F(TweenTest, OfNoLengthIsAppliedAtOnceAndCompletesWithTheNextFrame) {
  // OnComplete is attached only after Scale has returned, so completing inside Scale would miss
  // it; hence the wait for a frame.
  Tween::Scale(box, 2, 0).OnComplete(Write("end"));
  EXPECT_EQ(scale.x, 2);
  EXPECT_EQ(log, "");
  RunFrame();
  EXPECT_EQ(log, "end");

  Tween::Scale(box, 5, 0).Delay(1);
  // The delay, too, is told after Scale has returned, and still the 5 must not show before it is
  // over.
  EXPECT_EQ(scale.x, 2);
  Pass(1);
  EXPECT_EQ(scale.x, 5);
}

TEST_F(TweenTest, RepeatsAndGoesBackAndForth) {
  // The count is of ways in all, so BackAndForth(3) ends at the far side, 4. When one round of
  // Repeat ends and another follows, the frame shows the new start, 0, instead of the old end.
  const struct {
    void (*tell)(Tween&);
    std::vector<float> shown;  // every half of a way
  } cases[] = {
      {[](Tween& tween) { tween.Repeat(2); }, {2, 0, 2, 4}},
      {[](Tween& tween) { tween.Repeat(); }, {2, 0, 2, 0, 2, 0, 2, 0}},
      {[](Tween& tween) { tween.BackAndForth(3); }, {2, 4, 2, 0, 2, 4}},
      {[](Tween& tween) { tween.BackAndForth(); }, {2, 4, 2, 0, 2, 4, 2, 0}},
  };
  for (const auto& each : cases) {
    std::vector<float> shown;
    Tween tween = Tween::Value(&box, 0, 4, 0.3, [&](float value) { shown.push_back(std::round(value * 100) / 100); });
    each.tell(tween.Ease(Ease::Linear));
    for (int i = 0; i < 8; ++i) Pass(0.15);
    EXPECT_EQ(shown, each.shown);
    // An endless one would otherwise go on calling a setter that refers to this round's list.
    tween.Stop();
  }
}

TEST_F(TweenTest, RunsSeveralAsOne) {
  std::vector<float> shown;
  const auto to = [&](float from, float to) {
    return Tween::Value(&box, from, to, 1, [&](float value) { shown.push_back(value); }).Ease(Ease::Linear);
  };
  // A round takes 1 + 0.5 + 1 = 2.5 seconds, as the longer member decides the length of Together.
  // With the delay and two rounds the whole ends after 6.
  Tween::InOrder({to(0, 4).OnComplete(Write("a")), Tween::Wait(0.5),
                  Tween::Together({to(4, 0), Tween::Scale(box, 3, 0.5).OnComplete(Write("b"))})})
      .Delay(1)
      .Repeat(2)
      .OnComplete(Write("end"));
  Pass(0.5);
  EXPECT_TRUE(shown.empty());
  for (int i = 0; i < 4; ++i) Pass(0.5);
  // Seen at 1, 1.5, 2 and 2.5 seconds: the first 4 ends the first member, the second is where the
  // last one begins after the wait.
  EXPECT_EQ(shown, (std::vector<float>{0, 2, 4, 4}));
  Pass(0.25);
  EXPECT_EQ(shown.back(), 3);
  Pass(0.25);
  EXPECT_EQ(scale.x, 3);
  EXPECT_EQ(log, "ab");
  shown.clear();
  // Four seconds less the delay and one round leave 0.5, so the first member shows 2. The scale is
  // back at 1 because a new round rewinds its members.
  Pass(1);  // half a way into the second round
  EXPECT_EQ(shown.back(), 2);
  EXPECT_EQ(scale.x, 1);
  EXPECT_EQ(log, "ab");
  Pass(3);
  EXPECT_EQ(shown.back(), 0);
  EXPECT_EQ(log, "ababend");
}

TEST_F(TweenTest, StopsWithoutCompleting) {
  GameObject& other = GameObject::Make("Other");
  CanvasGroup& group = box.AddComponent<CanvasGroup>();
  const auto start = [&](GameObject& object, const char* text) {
    return Tween::Scale(object, 2, 1).OnComplete(Write(text));
  };
  start(box, "handle ").Stop();
  start(box, "target ");
  Tween::Together({start(box, "member "), start(box, "member ")}).OnComplete(Write("group "));
  Tween::Alpha(group, 0, 1).OnComplete(Write("alpha "));
  // Reaches the tweens whose target is the box itself and the group made of them; the one on its
  // CanvasGroup goes on and logs "alpha ".
  Tween::StopAllOf(box);
  start(other, "kept ");
  start(other, "gone ");
  Pass(0.5);
  other.DestroyAtOnce();
  Pass(1);
  EXPECT_EQ(log, "alpha ");
  start(box, "all ");
  Tween::StopAll();
  Pass(1);
  EXPECT_EQ(log, "alpha ");
}

// The references are kept across each co_await, so box and log must outlive the routine; here the
// fixture owns the log and the test leaves the box in place.
Routine GrowTwice(GameObject& box, std::string& log) {
  co_await Tween::Scale(box, 2, 1);
  log += "grown ";
  co_await Tween::Scale(box, 4, 1);
  log += "again";
}

TEST_F(TweenTest, RoutinesWaitForIt) {
  Routines::Start(GrowTwice(box, log));
  Pass(0.5);
  EXPECT_EQ(log, "");
  Pass(0.5);
  EXPECT_EQ(log, "grown ");
  Pass(1);
  EXPECT_EQ(log, "grown again");
  EXPECT_EQ(scale.x, 4);
}

TEST_F(TweenTest, KeepsToItsClockAndPauses) {
  // Game time stands still from here on, so only the unscaled tween gets on.
  Clock::SetTimeScale(0);
  const Tween game = Tween::Scale(box, 2, 1);
  Tween watch = Tween::Value(&box, 0, 1, 1, [](float) {}).Unscaled().OnComplete(Write("end"));
  Pass(0.75);
  watch.Pause();
  Pass(5);
  watch.Resume();
  // 0.75 before the pause and 0.125 now make 0.875; the five paused seconds don't count. These
  // fractions are exact in binary, so the next eighth ends it on the dot.
  Pass(0.125);
  EXPECT_TRUE(watch.IsRunning());
  Pass(0.125);
  EXPECT_FALSE(watch.IsRunning());
  EXPECT_EQ(log, "end");
  EXPECT_TRUE(game.IsRunning());
  EXPECT_EQ(scale.x, 1);
}

TEST_F(TweenTest, CompletesOnceWhenToldToAndOutlivesExceptions) {
  Tween tween = Tween::Scale(box, 2, 1).BackAndForth().OnComplete(Write("end"));
  // Complete ends even an endless tween, and called from its own update it must not cause another
  // update.
  tween.OnUpdate([&] {
    log += "update ";
    tween.Complete();
  });
  Tween::Scale(box, 7, 2).OnStart([] { throw std::runtime_error("broken"); }).OnComplete(Write(" next"));
  Pass(0.5);
  EXPECT_EQ(log, "update end");
  Pass(2);
  EXPECT_EQ(log, "update end next");
  EXPECT_EQ(scale.x, 7);
}

TEST_F(TweenTest, IsCompletedByItsOwnSetter) {
  float shown = 0;
  // The setter refers to the variable still being initialised, which works because a tween with a
  // length first calls it in a frame. Complete then calls it again with the end value, 8, and that
  // inner Complete must do nothing.
  Tween tween = Tween::Value(&box, 0, 8, 1, [&](float value) {
                  shown = value;
                  tween.Complete();
                }).OnComplete(Write("end"));
  Pass(0.5);
  EXPECT_EQ(shown, 8);
  EXPECT_EQ(log, "end");
}

TEST_F(TweenTest, EndsSilentlyWhenItsOwnCallsDestroyTheTarget) {
  // The target goes in the very frame that would have completed the tween. scale refers into the
  // box, so afterwards only the log is read.
  Tween::Scale(box, 2, 1).OnUpdate([&] { box.DestroyAtOnce(); }).OnComplete(Write("end"));
  Pass(1);
  EXPECT_EQ(log, "");
}

TEST_F(TweenTest, AGroupStopsAsAWhole) {
  Tween second = Tween::Scale(box, 5, 1).OnComplete(Write("second "));
  Tween group = Tween::InOrder({Tween::Scale(box, 2, 1).OnComplete([&] { group.Stop(); }), second});
  Pass(2);
  EXPECT_EQ(scale.x, 2);
  EXPECT_FALSE(second.IsRunning());

  Tween::InOrder({Tween::Scale(box, 5, 1), Tween::Wait(1)}).OnComplete(Write("pause "));
  // A wait has no target of its own, so the group goes with its only moving member. The next
  // group, made of nothing but waits, runs to its end all the same.
  Tween::StopAllOf(box);
  Tween::InOrder({Tween::Wait(1).OnComplete(Write("only ")), Tween::Wait(1)}).OnComplete(Write("waits"));
  Pass(2);
  EXPECT_EQ(scale.x, 2);
  EXPECT_EQ(log, "only waits");
}

TEST_F(TweenTest, ARepeatingGroupLeavesAStoppedMemberAlone) {
  GameObject& other = GameObject::Make("Other");
  const Tween group = Tween::InOrder({Tween::Scale(box, 2, 1), Tween::Scale(other, 2, 1)}).Repeat();
  Pass(1.5);
  Tween::StopAllOf(box);
  Pass(1);
  // At 2.5 seconds the second round is halfway through the box's part; a rewound member would no
  // longer show 2.
  EXPECT_EQ(scale.x, 2);
  EXPECT_TRUE(group.IsRunning());
}

TEST_F(TweenTest, ReachesItsPlaceInManyWays) {
  const auto place = [&] { return Vector2(box.Transform.LocalPosition()); };
  box.Transform.SetLocalPosition({100, 100});

  Tween::LocalPosition(box, OnlyX(10), 1).Relative();
  Tween::LocalPosition(box, OnlyY(5), 1).From(0);
  // From sets its start at once, and each tween writes only its own axis, so x keeps its 100.
  EXPECT_EQ(place(), (Vector2{100, 0}));
  Pass(1);
  EXPECT_EQ(place(), (Vector2{110, 5}));

  Tween::Jump(box, {210, 5}, 40, 1);
  Pass(0.5);
  EXPECT_EQ(place(), (Vector2{160, 45}));
  Pass(0.5);
  EXPECT_EQ(place(), (Vector2{210, 5}));

  Tween::Path(box, {{310, 5}, {310, 105}}, 1).Ease(Ease::Linear);
  Pass(0.5);
  // Both legs are 100 long, so half the time leads to about the corner.
  EXPECT_NEAR(place().x, 310, 5);
  EXPECT_NEAR(place().y, 5, 5);
  Pass(0.5);
  EXPECT_EQ(place(), (Vector2{310, 105}));

  box.Transform.Rotation = {0, 0, 350};
  Tween::Rotation(box, {0, 0, 10}, 1);
  Pass(0.5);
  // The short way from 350 to 10 is 20 degrees upwards, and the default ease has gone three
  // quarters of it by half time: 350 + 15. The end is written as 10, not 370.
  EXPECT_NEAR(box.Transform.Rotation.z, 365, 0.01);
  Pass(0.5);
  EXPECT_EQ(box.Transform.Rotation.z, 10);
  Tween::Turn(box, 720, 1).Ease(Ease::Linear);
  Pass(0.75);
  // Turn takes its angle in full: 10 + 0.75 · 720.
  EXPECT_NEAR(box.Transform.Rotation.z, 550, 0.01);
}

TEST_F(TweenTest, ComesBackFromPunchesAndShakes) {
  float most = 1, least = 1;
  Tween::PunchScale(box, 0.5f, 0.4);
  Tween::ShakeScale(box, 0.1f, 0.5);
  for (int i = 0; i < 60; ++i) {
    // If the second punch took the swinging scale for its resting place, the box would not come
    // back to 1.
    if (i == 10) Tween::PunchScale(box, {0.5f, 0.5f}, 0.4);  // while the first still swings
    Pass(1 / 60.0);
    most = std::max(most, scale.x);
    least = std::min(least, scale.x);
  }
  EXPECT_GT(most, 1.3f);
  EXPECT_LT(least, 0.9f);
  EXPECT_NEAR(scale.x, 1, 1e-5);
  EXPECT_NEAR(scale.z, 1, 1e-5);
}

}  // namespace
}  // namespace vexmo
