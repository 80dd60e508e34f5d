/*
 * Starts the game anew, halts its frames while a request is under way, and checks that the start
 * still completes with rewarded videos initialized.
 */
#include <gmock/gmock.h>

#include <thread>

#include "ads/AdsService.h"
#include "backend/Vantor.h"
#include "engine/Engine.h"
#include "tests/support/WholeGame.h"

namespace vexmo {
TEST(SlowStart, AFrameLongerThanTheServerWaitsLosesNoRequest) {
  support::WholeGame game;
  game.Do("do begin-at-home");
  EndProcess();
  game.walk.StartGame();
  const auto hasAsked = [] {
    return backend::Vantor::HasInstance() && backend::Vantor::Instance()->QueueExecutor().HasRequestUnderWay();
  };
  while (!hasAsked()) game.walk.PassFrame();
  // A real sleep, not Pass, so no frame runs meanwhile.
  std::this_thread::sleep_for(std::chrono::seconds(6));
  game.Pass(5);
  EXPECT_FALSE(game.walk.HasLogged("Failed to connect"));
  EXPECT_TRUE(ads::AdsService::Instance().RewardedVideo.IsInitialized());
}
}  // namespace vexmo
