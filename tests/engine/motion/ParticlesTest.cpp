/*
 * Drives particle streams from templates with a hand-moved clock, so a second or a night passes in
 * a single frame. What is alive is judged from outside, by the drawn area, by IsPlaying and by how
 * many random numbers are drawn. Each template must be added before it is instantiated.
 */
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/motion/Particles.h"
#include "engine/objects/Template.h"

namespace vexmo {
namespace {

TEST(Particles, LiveOnAfterTheirStreamHasStopped) {
  ManualClock clock;
  Clock::Use(&clock);
  const auto pass = [&](double seconds) {
    clock.Advance(seconds);
    RunFrame();
  };
  Templates::Add("Fountain", ParseJson(R"({"rect": {"size": [0, 0]}, "Particles": {
      "playing": true, "burst": 3, "rate": 10, "life": 2, "speed": 100, "direction": 90, "size": [0, 0]}})"));
  auto& fountain = *Instantiate(Templates::Named("Fountain")).GetComponent<Particles>();
  pass(1);
  EXPECT_NEAR(fountain.DrawnArea().Max().y, 100, 1e-3);
  pass(1);  // the burst has ended, the stream goes on
  // Burst pieces would be at 200 by now but have reached their life of 2, so a streamed piece one
  // second old is the highest.
  EXPECT_NEAR(fountain.DrawnArea().Max().y, 100, 1e-3);
  fountain.Stop();
  pass(1.5);
  EXPECT_TRUE(fountain.IsPlaying());
  pass(1);
  EXPECT_FALSE(fountain.IsPlaying());
}

TEST(Particles, DontMakeUpForANightsSleep) {
  ManualClock clock;
  Clock::Use(&clock);
  Templates::Add("Glitter", ParseJson(R"({"Particles": {"playing": true, "rate": 10, "life": 2}})"));
  Instantiate(Templates::Named("Glitter"));
  int draws = 0;
  // Counts each draw and hands out a constant; eight hours at rate 10 would otherwise mean 288,000
  // pieces, though only about 20 can live at once.
  Random::Use([&] { return ++draws, 0.5; });
  clock.Advance(8 * 3600);
  RunFrame();
  EXPECT_GT(draws, 0);
  EXPECT_LT(draws, 1000) << "a few for each piece";
}

}  // namespace
}  // namespace vexmo
