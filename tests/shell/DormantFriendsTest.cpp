/*
 * Moves the game's clock to just before and just after each wait to see when a churned friend may
 * be suggested.
 */
#include <gtest/gtest.h>

#include "shell/dormant/FindChurnedFriendCandidateHelper.h"
#include "tests/support/WholeGame.h"

namespace vexmo::shell {
namespace {

using Finder = FindChurnedFriendCandidateHelper;

TEST(DormantFriends, AreSuggestedOnlyAfterTheirWaitsAndWithoutAnOpenInvitation) {
  support::WholeGame game;
  game.Do("do have-met Tuomas\ndo begin-at-home");
  game.Do("wait for FriendsTab/Badge");
  EXPECT_FALSE(Finder::ChurnedFriendCandidateExists(true));

  // The wait after an uninvited friend lies between 29 and 31 minutes.
  Finder::RecordUninvited(Finder::GetPlausibleReactivationCandidates().at(0).userId);
  game.Do("skip 29 minutes");
  EXPECT_FALSE(Finder::ChurnedFriendCandidateExists(false));
  game.Do("skip 2 minutes");
  EXPECT_TRUE(Finder::ChurnedFriendCandidateExists(false));

  Finder::IncreaseTimesSeenPopup();  // the server allows one a day
  game.Do("skip 23 hours");
  EXPECT_FALSE(Finder::ChurnedFriendCandidateExists(false));
  game.Do("skip 2 hours");
  EXPECT_TRUE(Finder::ChurnedFriendCandidateExists(false));

  // Both waits are over by now, so only the open invitation can hold the suggestion back. The
  // scrolling confirms that it has reached the page first.
  game.Do("server do invite Tuomas");
  game.Do("background 60");
  game.Do("scroll Duels up to \"Accept\"");
  EXPECT_FALSE(Finder::ChurnedFriendCandidateExists(false));
}

}  // namespace
}  // namespace vexmo::shell
