/*
 * Plays a friendship through from invitation to end, between a full game client, Ada, and a bare
 * player with id 7 on the same server. Each step waits for its promise, and then the list is
 * fetched anew to see what the server made of it.
 */
#include <gmock/gmock.h>

#include "backend/spare/FriendMethods.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/GameClient.h"
#include "tests/support/Player.h"

namespace vexmo::backend {
namespace {

TEST(FriendTest, FriendsAreThoseWhoAgreed) {
  server::Server server({.folder = Folders::Data() / "server"});
  support::GameClient game(server.ApiUrl(), "Ada", {{"additionalMethods", {"FriendMethods"}}});
  ASSERT_TRUE(game.LogIn());
  auto& friends = Assets::Named<FriendMethods>("FriendMethods");
  // Runs the game until the promise is settled, then takes its value. A rejected promise throws
  // here, which the refusal below relies on.
  const auto settle = [&](auto promise) {
    EXPECT_TRUE(game.RunUntil([&] { return !promise.IsPending(); }));
    return promise.Get();
  };
  support::Player ben(game.clock, server.ApiUrl(), 7);
  // Nobody has sent an invitation yet, so there is nothing to accept.
  EXPECT_THROW(settle(friends.AcceptFriendRequest(7)), VantorRequestException);
  settle(friends.SendFriendRequest(7));
  FriendshipListData list = settle(friends.GetFriendshipList());
  EXPECT_FALSE(list.HasFriends());
  EXPECT_TRUE(list.HasPendingFriendRequestsSent());

  connector::RequestAcceptFriendshipInvite accept;
  // Ben sends this request, so the friend it names is Ada's user.
  accept.friendUserId = game.hub.Get<IUserMethods>()->GetUserId();
  ben.Ask(accept);
  list = settle(friends.GetFriendshipList());
  EXPECT_EQ(list.Friends.at(0).UserId, 7);
  EXPECT_FALSE(list.HasPendingFriendRequestsSent());
  settle(friends.TerminateFriendship(7));
  EXPECT_FALSE(settle(friends.GetFriendshipList()).HasFriends());
}

}  // namespace
}  // namespace vexmo::backend
