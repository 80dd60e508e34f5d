/*
 * Puts a new player into the automatic login group, plays past the terms and checks that the
 * server has stored an event with that group.
 */
#include <gtest/gtest.h>

#include "engine/data/Preferences.h"
#include "login/screens/NewPlayerFlow.h"
#include "tests/support/WholeGame.h"

namespace vexmo::login {
namespace {

TEST(NewPlayerFlowTest, TheAutoLoginGroupSkipsTheStartScreenAndIsReportedWithTheTerms) {
  support::WholeGame game;
  // Group and status have to be set before the steps run.
  Preferences::SetText("newPlayerTestGroup", "newPlayer_autoLogin");
  NewPlayerFlow::SetPlayerStatus(true);
  game.Do("do accept-terms\nwait 70");
  game.Do(R"(expect row "select 1 from custom_events where variables ->> 'TestGroup' = 'newPlayer_autoLogin'")");
  EXPECT_FALSE(NewPlayerFlow::IsNewPlayer());
}

}  // namespace
}  // namespace vexmo::login
