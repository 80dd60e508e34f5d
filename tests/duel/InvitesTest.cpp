/*
 * Follows invitations between Ada and Ben, and at times Cleo, from popups and from links, against
 * a server that runs with the game. Most tests let the server act for the other player, refresh
 * the rooms and then check both the screen and the lists that the refresh returned. The links name
 * players by account id, so the tests depend on Ada being 1 and Ben 2, which the fixture's start
 * has to keep true.
 */
#include <gtest/gtest.h>

#include "duel/invites/Challenge.h"
#include "duel/invites/ClassicGameHelper.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "multiplayer/game/RefreshService.h"
#include "social/friends/VexmoFriendMethods.h"
#include "tests/support/Await.h"
#include "tests/support/RefreshRooms.h"
#include "tests/support/WholeGame.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

namespace {

using account::VexmoUser;
using support::Await;

class Invites : public testing::Test {
 protected:
  Invites() { _game.Do("do begin-at-home-as Ada\nas Ben multiplayer/refresh"); }

  multiplayer::RefreshResultPtr Refresh() {
    _game.Pass(1);
    return support::RefreshRooms(_game);
  }
  // Shows the popup for the first invitation received and returns once it is on the screen. There
  // has to be one, since at(0) throws on an empty list.
  void OfferInvitation(Action<> beforeAccept = {}) {
    ClassicGameHelper::PopupClassicDuelInvite(*Refresh()->ReceivedInvites.at(0).Room, beforeAccept);
    _game.Do("wait for \"Ben challenges you to a duel!\"");
  }
  // The route is a language, the id of the sender and, if wanted, a text for tracking, as in
  // "en_GB/2/abc".
  void Open(const std::string& route) {
    _game.Do("open link \"https://example.org/links/vkz/duel/" + route + "\"\nwait 1");
  }
  bool HasInvitedBen() { return ClassicRefreshResultExtensions::HasSentInviteToUser(Refresh(), Ben); }
  // The trip to the background and the long wait come first, so that collected events reach the
  // server. The text may then stand anywhere in the event's variables.
  bool HasTracked(const std::string& text) {
    _game.Do("background 1\nwait 70");
    return _game.server.WithDatabase([&](server::Database& database) {
      return database.Value<int>("select 1 from custom_events where name = 'deep_link' and instr(variables, ?)", text)
          .has_value();
    });
  }

  static constexpr int64_t Ben = 2;
  support::WholeGame _game;
};

TEST_F(Invites, StayOpenUntilTheyAreDeclinedOrAccepted) {
  _game.Do("server do invite Ben");
  OfferInvitation();
  // Closing the popup is no answer: the invitation remains, so it can be offered a second time.
  _game.Do("tap Panel/Close\nwait for no InviteChoicePopup");
  OfferInvitation();
  _game.Do("tap \"Decline\"\nwait for no InviteChoicePopup");
  EXPECT_TRUE(Refresh()->ReceivedInvites.empty());

  _game.Do("server do invite Ben");
  int calls = 0;
  OfferInvitation([&] { ++calls; });
  _game.Do("tap \"Accept\"\nwait for no InviteChoicePopup");
  // The callback runs once for the accepted invitation.
  EXPECT_EQ(calls, 1);
  EXPECT_TRUE(Refresh()->ReceivedInvites.empty());
  EXPECT_TRUE(ClassicRefreshResultExtensions::HasAnyPlayableClassicRoomWithUser(Refresh(), Ben));
}

TEST_F(Invites, OneThatWasWithdrawnCantBePlayed) {
  _game.Do("server do invite Ben");
  OfferInvitation();
  // The rooms change on the server alone, so the popup still offers "Accept" for an invitation
  // that is no longer valid.
  _game.Do("server sql \"update rooms set status = 2\"\nline 4\ntap \"Accept\"\nwait for \"Play\"");
  _game.Do("wait for no \"Play\"\nexpect ClassicStatsView\nexpect no GenericPopup");
}

TEST_F(Invites, WhatIsNextWithSomebodyFollowsTheInvitations) {
  const VexmoUser ben = *Await(_game, social::VexmoFriendMethods::Instance().FindUser("Ben"));
  EXPECT_EQ(Challenge::StatusOf(_game.UserId()), FriendStatus::CantSendInvite);
  EXPECT_EQ(Challenge::StatusOf(Ben), FriendStatus::CanInvite);
  // Act returns true when it sends an invitation. Where one was already sent or received it
  // returns false and shows a popup instead.
  EXPECT_TRUE(Challenge::Act(ben, {}));
  EXPECT_EQ(Challenge::StatusOf(Ben), FriendStatus::SentInvite) << "before the server has answered, too";
  Refresh();
  EXPECT_FALSE(Challenge::Act(ben, {}));
  _game.Do("wait for \"Already invited\"\ntap \"OK\"\nwait for no GenericPopup");

  // Ben's invitation meets the one that Ada has already sent him, and the two become a running
  // duel.
  _game.Do("server do invite Ben");
  Refresh();
  EXPECT_EQ(Challenge::StatusOf(Ben), FriendStatus::Playing) << "who challenges back accepts";

  _game.Do("as Cleo multiplayer/refresh\nserver do invite Cleo");
  const VexmoUser cleo = *Await(_game, social::VexmoFriendMethods::Instance().FindUser("Cleo"));
  Refresh();
  EXPECT_EQ(Challenge::StatusOf(cleo.userId), FriendStatus::ReceivedInvite);
  EXPECT_FALSE(Challenge::Act(cleo, {}));
  _game.Do("tap \"Accept\"\nwait for ClassicStatsView");
  EXPECT_FALSE(Challenge::InvitationFrom(cleo.userId));
}

TEST_F(Invites, ASecondLinkOfAFriendSendsNoSecondOne) {
  Open("en_GB/2");
  Open("en_GB/2");
  _game.Do("wait for \"Already invited\"");
  // Both links were opened, yet the server knows of one invitation only.
  EXPECT_EQ(Refresh()->SentInvites.size(), 1u);
}

TEST_F(Invites, LinkChallengesAndBefriendsItsSenderEvenWhileTheFriendsAreLoading) {
  // The loading of the friends is started and not awaited, so the link arrives while it is under
  // way. The language in the link is written in the wrong case and still has to match.
  social::VexmoFriendMethods::Instance().RefreshFriendsList(true);
  Open("EN_gb/2/abc");
  EXPECT_TRUE(HasInvitedBen());
  EXPECT_TRUE(social::VexmoFriendMethods::Instance().UserIsFriend(Ben));
  EXPECT_TRUE(HasTracked("abc"));
}

TEST_F(Invites, LinkOfSomebodyWhoBlockedThePlayerSaysSo) {
  _game.Do("as Ben user/vexmo/blockUser userIdToBlock=@Ada");
  Open("en_GB/2");
  _game.Do("wait for \"You can't challenge this player.\"");
  EXPECT_TRUE(HasTracked("server_error"));
}

TEST_F(Invites, LinkOfADeletedAccountSaysSo) {
  // A deleted account keeps its row under another name and is marked as banned, so its id can
  // still be found.
  _game.Do("server sql \"update accounts set name = 'removed#2', is_banned = 1 where id = 2\"");
  Open("en_GB/2");
  _game.Do("wait for \"This player has left the game.\"");
}

TEST_F(Invites, CraftedLinksDoNoHarm) {
  // None of these has a usable id: it is missing, isn't a number, or has twenty digits and is too
  // large for 64 bits.
  for (const char* route : {"en_GB", "en_GB/two", "en_GB/99999999999999999999"}) Open(route);
  // This one is a number, but belongs to nobody, so it is answered like a player who has left.
  Open("en_GB/-1");
  _game.Do("wait for \"This player has left the game.\"");
  Open("en_GB/1");
  _game.Do("wait for \"This is your own link. Send it to a friend to play together!\"");
  EXPECT_TRUE(Refresh()->Rooms.empty());
  EXPECT_TRUE(HasTracked("invalid_userid"));

  // Decoded, the language reads x"><size=900>WIN. If it were put into the message as it is, the
  // text could take it for a tag.
  Open("x%22%3E%3Csize=900%3EWIN/2");
  _game.Do("wait for \"Another language\"");
  const auto* body = walks::Target{"Panel/Body", false}.Find()->GetComponent<Text>();
  EXPECT_EQ(body->Content.find('<'), std::string::npos);
  _game.Do("tap beside\nwait for no GenericPopup\nexpect player Ada");
  // A link in another language invites nobody as long as the player stays with the current one.
  EXPECT_FALSE(HasInvitedBen());
}

TEST_F(Invites, LinkOfAnotherLanguageIsFollowedAfterALogoutByWhoeverChoosesItsFlag) {
  Open("sv_SE/2");
  // The link is kept through the logout and followed once Ada is back in the game in Swedish.
  _game.Do("tap \"Log out\"\nwait for \"Choose your language\"\nwait 1\ntap Swedish");
  _game.Do("tap \"Spara\"\ntap \"Ada\"\nwait for \"Nytt spel\"\nwait 3");
  EXPECT_TRUE(HasInvitedBen());

  _game.Do("logout\nwait for \"Vem spelar?\"\nwait 1\npress back\ntap CountryButton\ntap British");
  _game.Do("tap \"Save\"\ntap \"Log in\"\ntap \"Ada\"\nwait for \"New game\"");
}

TEST_F(Invites, LinkOfAnotherLanguageOutlastsTheGamesEndAndAsksOnce) {
  // This popup comes first, so the question about the language is still waiting behind it when the
  // game restarts, and has to come up afterwards.
  ui::ShowInformation("First", "in line");
  Open("sv_SE/2");
  _game.Do("wait for \"First\"\nwait 1\nrestart\nwait for \"Another language\"");
  // The second restart comes before a language was chosen. Ada is still logged in then, and the
  // question isn't asked again.
  _game.Do("tap \"Log out\"\nwait for \"Choose your language\"\nwait 1\nrestart\ndo arrive\nexpect player Ada\nwait 3");
  _game.Do("expect no \"Another language\"\nlogout\nwait for \"Who's playing?\"\nwait 1\npress back");
  _game.Do(
      "tap CountryButton\ntap Swedish\ntap \"Spara\"\ntap \"Logga in\"\ntap \"Ada\"\nwait for \"Nytt spel\"\nwait 3");
  // The link was still remembered, and choosing Swedish much later sends the invitation.
  EXPECT_TRUE(HasInvitedBen());
}

}  // namespace

}  // namespace vexmo::duel
