/*
 * Samples eases and a keyed curve at chosen times and compares them with worked-out values. The
 * eases come from constants and their setting methods, the curve from JSON keys, and text is
 * turned both ways to show that settings survive. Malformed text has to end in a JsonError.
 */
#include <gtest/gtest.h>

#include "engine/motion/Curve.h"
#include "engine/motion/Ease.h"

namespace vexmo {
namespace {

TEST(Ease, FollowsItsFormula) {
  // A setting can change the shape altogether: OutBack without overshoot is a plain cubic, 1 -
  // 0.75³ = 0.57813 at a quarter. A second Swinging argument of 0 gives the same row as plain
  // OutElastic.
  const struct {
    Ease ease;
    float quarter, half, threeQuarters;
  } cases[] = {
      {Ease::Linear, 0.25f, 0.5f, 0.75f},
      {Ease::InSine, 0.07612f, 0.29289f, 0.61732f},
      {Ease::InOutSine, 0.14645f, 0.5f, 0.85355f},
      {Ease::InQuad, 0.0625f, 0.25f, 0.5625f},
      {Ease::OutQuad, 0.4375f, 0.75f, 0.9375f},
      {Ease::InOutQuad, 0.125f, 0.5f, 0.875f},
      {Ease::InCubic, 0.015625f, 0.125f, 0.421875f},
      {Ease::InOutCubic, 0.0625f, 0.5f, 0.9375f},
      {Ease::OutQuart, 0.68359f, 0.9375f, 0.99609f},
      {Ease::InQuint, 0.00098f, 0.03125f, 0.2373f},
      {Ease::OutExpo, 0.82322f, 0.96875f, 0.99448f},
      {Ease::InOutExpo, 0.015625f, 0.5f, 0.984375f},
      {Ease::InBack, -0.06414f, -0.0877f, 0.1826f},
      {Ease::OutBack, 0.8174f, 1.0877f, 1.06414f},
      {Ease::OutBack.Overshooting(0), 0.57813f, 0.875f, 0.98438f},
      {Ease::InOutBack, -0.09968f, 0.5f, 1.09968f},
      {Ease::OutElastic, 0.91161f, 1.01563f, 1.00552f},
      {Ease::OutElastic.Swinging(1, 0.7f), 1.11022f, 1.00695f, 0.99502f},
      {Ease::OutElastic.Swinging(1, 0), 0.91161f, 1.01563f, 1.00552f},
      {Ease::OutBounce, 0.47266f, 0.76563f, 0.97266f},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(ToText(each.ease));
    // The ends are compared exactly, since a bare exponential would miss them: 1 - 2^-10 is
    // 0.99902, not 1.
    EXPECT_EQ(each.ease.At(0), 0);
    EXPECT_NEAR(each.ease.At(0.25f), each.quarter, 2e-5);
    EXPECT_NEAR(each.ease.At(0.5f), each.half, 2e-5);
    EXPECT_NEAR(each.ease.At(0.75f), each.threeQuarters, 2e-5);
    EXPECT_EQ(each.ease.At(1), 1);
  }
}

TEST(Ease, StandsInFilesByNameWithItsSettings) {
  EXPECT_EQ(FromText<Ease>("\"OutBack 0.55\"", "clip"), Ease::OutBack.Overshooting(0.55f));
  EXPECT_EQ(ToText(Ease::OutElastic.Swinging(1, 0.7f)), "\"OutElastic 1 0.7\"");
  // Names are matched by case, so the small b makes this one unknown.
  EXPECT_THROW(FromText<Ease>("\"Outback\""), JsonError);
}

TEST(Curve, RunsSmoothlyThroughItsKeys) {
  const auto curve = FromText<Curve>(
      R"([{"time": 0, "value": 0, "out": 0}, {"time": 1, "value": 1, "in": 0}, {"time": 3, "value": 1}])");
  // Between two flat keys the curve is 3t² - 2t³, at 0.25 thus 0.1875 - 0.03125 = 0.15625. Before
  // the first key and after the last their values hold.
  const std::pair<float, float> points[] = {{-1, 0}, {0, 0}, {0.25f, 0.15625f}, {0.5f, 0.5f}, {1, 1}, {3, 1}, {9, 1}};
  for (const auto& [time, value] : points) EXPECT_NEAR(curve.At(time), value, 1e-6) << time;
  EXPECT_THROW(FromText<Curve>(R"([{"time": 1}, {"time": 0}])"), JsonError);
}

}  // namespace
}  // namespace vexmo
