/*
 * Plays the whole game from home, sets the device's calendar two days ahead and restarts it in
 * flight mode, then checks that the server time has moved on by less than ten minutes.
 */
#include <gtest/gtest.h>

#include "platform/Device.h"
#include "services/time/CommonHelper.h"
#include "tests/support/WholeGame.h"

namespace vexmo::app {
namespace {

TEST(ServerTime, IsNotMovedByTheDevicesCalendar) {
  support::WholeGame game;
  game.Do("do begin-at-home");
  const DateTime before = services::CommonHelper::GetCurrentServerTime();
  game.walk.Time.Set(before.AddDays(2));
  game.walk.OnEveryStart([] { platform::Device::Get().IsInFlightMode = true; });  // the server can't tell it again
  game.Do("restart\nwait 5");
  EXPECT_LT(services::CommonHelper::GetCurrentServerTime() - before, TimeSpan::FromMinutes(10));
}

}  // namespace
}  // namespace vexmo::app
