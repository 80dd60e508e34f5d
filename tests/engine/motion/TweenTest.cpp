#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/motion/Tween.h"

namespace vexmo {
namespace {

struct TweenTest : testing::Test {
  ManualClock clock;
  GameObject& box = GameObject::Make("Box");
  std::string log;

  TweenTest() {
    Clock::Use(&clock);
    RunFrame();
  }
  void Pass(double seconds) {
    clock.Advance(seconds);
    RunFrame();
  }
  Action<> Write(const char* text) {
    return [this, text] { log += text; };
  }
};

TEST_F(TweenTest, MovesFromWhereItIsWhenTheDelayEnds) {
  box.Transform.Scale = {3, 3, 1};
  Tween::Scale(box, 2, 1).Ease(Ease::Linear).Delay(0.5).OnStart(Write("start ")).OnComplete(Write("end"));
  Pass(0.25);
  box.Transform.Scale = {1, 1, 1};
  Pass(0.75);
  EXPECT_FLOAT_EQ(box.Transform.Scale.x, 1.5f);
  EXPECT_EQ(log, "start ");
  Pass(0.5);
  EXPECT_EQ(box.Transform.Scale.x, 2);
  EXPECT_EQ(log, "start end");
}

}  // namespace
}  // namespace vexmo
