/*
 * Walks a player through linking an account of the social network, using its friends and ending
 * the link again. Each test begins at home with the login cell placed on the screen and calls Link
 * first. Some then change the server's tables with SQL, so that the next login meets another owner
 * or a missing token. What the player reads is checked along with the state that
 * FacebookIntegration and the local user keep.
 */
#include <gmock/gmock.h>

#include "account/VexmoUserExtensions.h"
#include "account/state/PersistedState.h"
#include "engine/objects/Template.h"
#include "social/network/FacebookIntegration.h"
#include "social/spare/CellViewFriend.h"
#include "tests/support/WholeGame.h"

namespace vexmo::social {
namespace {

using account::VexmoUserExtensions;

class SocialNetworkLink : public testing::Test {
 protected:
  void SetUp() override {
    game.Do("do begin-at-home");
    Instantiate(Templates::Named("CellFacebookLogin")).Transform.AnchoredPosition = {0, -600};
  }
  // The link counts as made when the three friends who play have been loaded, not when the login
  // itself is through. False means that they didn't come in time.
  bool Link() {
    game.Do("tap \"Social network\"");
    return game.RunUntil([] { return FacebookIntegration::FacebookUsers().size() == 3; });
  }
  void Run(const std::string& sql) {
    game.server.WithCall(0, [&](server::Call& call) { call.database.Run(sql); });
  }

  support::WholeGame game;
};

TEST_F(SocialNetworkLink, FindsTheFriendsWhoPlayAndNamesThemInTheirRows) {
  ASSERT_TRUE(Link());
  EXPECT_TRUE(VexmoUserExtensions::GetLocalUser().facebookId);
  EXPECT_EQ(FacebookIntegration::FacebookFriends().at("1003").shortName, "Zofia Ż.");

  const auto data = std::make_shared<SocialViewUserCellData>();
  data->User = FacebookIntegration::FacebookUsers().front();
  Instantiate(*Templates::Named("CellViewFriend").GetComponent<CellViewFriend>()).SetData(data);
  EXPECT_TRUE(game.Shows(fmt::format("Points: {} | Chiara Bellini", data->User.rating)));

  // Stays empty until the answer comes, so the wait below can tell a missing answer from a
  // refusal. Only true ends it with success.
  std::optional<bool> isRemoved;
  FacebookIntegration::Disconnect([&](bool result) { isRemoved = result; });
  ASSERT_TRUE(game.RunUntil([&] { return isRemoved == true; }));
  EXPECT_FALSE(FacebookIntegration::IsLoggedIn());
  EXPECT_TRUE(FacebookIntegration::FacebookUsers().empty());
}

TEST_F(SocialNetworkLink, ItsFriendsStandOnTheTabUntilTheSettingsEndIt) {
  auto& state = Assets::Named<account::VexmoPersistedUserState>("PrivateState");
  state.UserDataState().wasOnboarded = true;  // a newcomer's link would end at the next start
  state.Save(true);
  // The saved state has to come before the link and the link before the restart, because the
  // friends on the tab must come from a link that has outlived the session.
  ASSERT_TRUE(Link());
  game.Do(R"walk(restart
             do arrive
             tap "Friends"
             wait for "Chiara92"
             tap "Home"
             tap Settings
             wait 1
             drag Safe/List up 1200
             tap "Disconnect social network"
             tap Ok
             wait for no "Disconnect social network"
             expect row "select 1 where not exists (select 1 from social_accounts where user = 1)")walk");
  EXPECT_FALSE(FacebookIntegration::IsLoggedIn());
}

TEST_F(SocialNetworkLink, AProfileOfAnotherAccountIsRefusedWithItsName) {
  ASSERT_TRUE(Link());
  FacebookIntegration::Logout();
  // Clears what the first link left on the device. Otherwise the last check would find the old id
  // and say nothing about the refused login.
  Assets::Named<account::VexmoPersistedUserData>("UserData").SetFacebookId(std::nullopt);
  // Hands the existing link to Grete instead of adding a second one, so the same network profile
  // now belongs to somebody else when the player logs in again.
  Run(fmt::format("update social_accounts set user = (select id from accounts where name = 'Grete') where user = {}",
                  game.UserId()));
  game.Pass(1);
  game.Do("tap \"Social network\"\nwait for \"This profile is already connected to another player: Grete\"");
  EXPECT_FALSE(FacebookIntegration::IsLoggedIn());
  EXPECT_FALSE(VexmoUserExtensions::GetLocalUser().facebookId);
}

TEST_F(SocialNetworkLink, AnErrorOfTheNetworkIsShown) {
  ASSERT_TRUE(Link());
  // Linking has worked once, so the error that follows comes from the missing token. The server's
  // own words stand in brackets behind the general message.
  Run("delete from social_tokens");
  game.Pass(1);
  game.Do(
      "tap \"Social network\"\nwait for \"We couldn't connect your account. Please try again. [The access token is not "
      "valid]\"");
}

}  // namespace
}  // namespace vexmo::social
