/*
 * Moves a ManualClock by hand and checks what Clock makes of it: frame times change at
 * Clock::Advance, while UtcNow reads the source directly.
 */
#include <gtest/gtest.h>

#include "engine/core/Clock.h"

namespace vexmo {

TEST(Clock, IsMovedByHand) {
  ManualClock clock(DateTime(2024, 1, 20, 12));
  Clock::Use(&clock);
  clock.Advance(2);
  Clock::Advance();
  EXPECT_EQ(Clock::UtcNow(), DateTime(2024, 1, 20, 12, 0, 2));
  EXPECT_EQ(Clock::UtcNow().Kind(), DateTimeKind::Utc);
  EXPECT_EQ(Clock::SinceStart(), 2);
  clock.Set(DateTime(2030, 1, 1));
  EXPECT_EQ(Clock::SinceStart(), 2);
  EXPECT_EQ(Clock::UtcNow().Year(), 2030);
}

TEST(Clock, ScalesGameTime) {
  ManualClock clock;
  Clock::Use(&clock);
  Clock::SetTimeScale(0.5);
  clock.Advance(4);
  EXPECT_EQ(Clock::GameTime(), 0) << "the same for the whole frame";
  Clock::Advance();
  EXPECT_EQ(Clock::DeltaTime(), 2);
  EXPECT_EQ(Clock::UnscaledDeltaTime(), 4);
  clock.Advance(1);
  Clock::Advance();
  // 4 s and 1 s at half speed make 2 + 0.5.
  EXPECT_EQ(Clock::GameTime(), 2.5);
  EXPECT_EQ(Clock::UnscaledTime(), 5);
}

TEST(Clock, PatienceRestsWhileTheGameSleeps) {
  ManualClock clock;
  Clock::Use(&clock);
  for (const double seconds : {0.5, 3600.0, 0.5}) {
    clock.Advance(seconds);
    Clock::Advance();
  }
  // The hour counts as one second: 0.5 + 1 + 0.5 = 2.
  EXPECT_EQ(Clock::WatchedTime(), 2);
}

TEST(Clock, GoesBackToTheDeviceWhenItsSourceEnds) {
  {
    // Leaving the block destroys the source in use; Clock must then go back to device time and not
    // keep a dangling pointer.
    ManualClock clock(DateTime(1999, 1, 1));
    Clock::Use(&clock);
  }
  EXPECT_GT(Clock::UtcNow().Year(), 2023);
  Clock::Advance();
  EXPECT_GE(Clock::DeltaTime(), 0);
}

}  // namespace vexmo
