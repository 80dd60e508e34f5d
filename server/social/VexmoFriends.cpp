/*
 * Keeps the list of players whom each player has added, and answers the requests to read it and to
 * add, remove, block or unblock somebody. A friendship is a row in followed_users that runs one
 * way, so two players who have each other take two rows. The first request for the list also fills
 * it, with people who are online and with the cast members named in FirstFriends. The requests
 * about one other player answer with TellOf, after the change is made.
 */
#include "server/social/VexmoFriends.h"

#include "server/accounts/Accounts.h"
#include "server/accounts/VexmoAccounts.h"
#include "server/opponents/Cast.h"
#include "server/social/OtherUsers.h"
#include "server/social/Presence.h"
#include "server/statistics/Counting.h"
#include "server/statistics/Rankings.h"
#include "social/friends/FriendRequests.h"

namespace vexmo::server {

using namespace social;
using account::VexmoUser;
using account::VexmoUserListResponse;
using account::VexmoUserResponse;

namespace {

constexpr std::chrono::milliseconds DormantAfter = std::chrono::days(14);

void Follow(Call& call, int64_t other) {
  call.database.Run("insert or ignore into followed_users values (?, ?)", call.userId, other);
}

// Whoever plays on this server at the same time sits at the same table, unless it is a crowd. However many come by,
// half of everybody's list stays free for friends of their own choice. An account of the same device is an earlier one
// of this player's.
void MeetPeopleNearby(Call& call) {
  // The caller counts among the twelve when their presence is noted. With thirteen online nobody
  // is added at all, rather than the first twelve.
  constexpr size_t mostAtOneTable = 12;
  const std::vector<int64_t> people = PeopleOnline(call), own = AccountsOf(call, call.device);
  if (people.size() > mostAtOneTable) return;
  for (const int64_t other : people)
    if (other != call.userId && std::ranges::count(own, other) == 0)
      AddEachOther(call, call.userId, other, LongestList / 2);
}

// Once, so that a new player has somebody to challenge and to compare with.
void GiveFirstFriends(Call& call, const FirstFriends& first) {
  if (call.database.Value<int>("select 1 from first_friends_given where user = ?", call.userId)) return;
  // This row stays when the player removes the friends again, so they don't come back with the
  // next request for the list. People nearby go before the cast, whose rows would otherwise count
  // towards the half of the list that MeetPeopleNearby may fill.
  call.database.Run("insert into first_friends_given values (?)", call.userId);
  MeetPeopleNearby(call);
  for (const auto* names : {&first.active, &first.dormant})
    for (const std::string& name : *names)
      if (const auto member = CastMemberNamed(call, name)) Follow(call, *member);
}

bool IsDormant(Call& call, const VexmoUser& user, const FirstFriends& first) {
  // The cast goes by the list in the data file, not by sessions. For others the newest session
  // counts: one begun 15 days ago is 1'296'000'000 ms old, more than the 1'209'600'000 of
  // DormantAfter. Without a session the player isn't dormant.
  if (CastMemberOf(call, user.userId)) return std::ranges::count(first.dormant, user.username) > 0;
  const auto lastLogin =
      call.database.Value<int64_t>("select since from sessions where user = ? order by since desc", user.userId);
  return lastLogin && call.now - *lastLogin > DormantAfter.count();
}

// Nobody misses a stranger, nor whom they have just played.
bool HavePlayedLongAgo(Call& call, int64_t other) {
  // Becomes the latest of a win, a tie and a loss against this player. If it stays 0 they have not
  // played, and the answer is no.
  int64_t last = 0;
  for (const char* name : {"RivalGamesWon:default", "RivalGamesTied:default", "RivalGamesLost:default"})
    last = std::max(last, LastCounted(call, call.userId, name, other));
  return last != 0 && call.now - last > DormantAfter.count();
}

VexmoUserResponse TellOf(Call& call, int64_t userId) {
  // An id without an account gives a blank user instead of an error, so removing a player who is
  // gone still gets an answer.
  return {{}, HasAccount(call, userId) ? DescribePlayer(call, userId) : VexmoUser()};
}

VexmoUserResponse AddFriend(const RequestVexmoAddFriend& request, Call& call) {
  RequireOtherPlayer(call, request.friendIdToAdd);
  RefuseBlocked(call, request.friendIdToAdd);
  // Comes before the count, so adding somebody again on a full list passes: the insert is ignored
  // and the count stays at LongestList.
  Follow(call, request.friendIdToAdd);
  // The results against all of them are read in one request.
  RequireAtMost(*call.database.Value<size_t>("select count(*) from followed_users where user = ?", call.userId),
                LongestList, "friends");
  return TellOf(call, request.friendIdToAdd);
}

const Area vexmoFriends([](Handlers& handlers) {
  handlers.Table("first_friends_given (user integer primary key)");

  handlers.Answer<RequestVexmoGetFriends>([first = handlers.DataFile<FirstFriends>("firstFriends.json")](
                                              const RequestVexmoGetFriends& request, Call& call) {
    GiveFirstFriends(call, first);
    auto friends = FriendsOfCaller(call, request.vexmoLocale.value_or(""));
    // Both conditions have to hold, and the game counters are read only for those who are dormant.
    for (VexmoUser& each : friends)
      each.reactivationCandidate = IsDormant(call, each, first) && HavePlayedLongAgo(call, each.userId);
    return VexmoUserListResponse{{}, friends};
  });
  handlers.Answer<RequestVexmoAddFriend>(AddFriend);
  handlers.Answer<RequestVexmoRemoveFriend>([](const RequestVexmoRemoveFriend& request, Call& call) {
    // Ends one direction only: if the other player has added the caller, that row stays.
    call.database.Run("delete from followed_users where user = ? and followed = ?", call.userId,
                      request.friendIdToRemove);
    return TellOf(call, request.friendIdToRemove);
  });

  handlers.Answer<RequestVexmoGetBlocked>([](const RequestVexmoGetBlocked&, Call& call) {
    std::vector<VexmoUser> blocked;
    // The join leaves out players whose account is gone; the rest come in the order of their rows.
    for (const auto& [userId] : call.database.Rows<int64_t>(
             "select blocked from blocked_users b join accounts on id = blocked where user = ? order by b.rowid",
             call.userId))
      blocked.push_back(DescribePlayer(call, userId));
    return VexmoUserListResponse{{}, blocked};
  });
  handlers.Answer<RequestVexmoBlockUser>(
      [&lobby = handlers.Shared<Lobby>()](const RequestVexmoBlockUser& request, Call& call) {
        Block(lobby, call, request.userIdToBlock);
        return TellOf(call, request.userIdToBlock);
      });
  handlers.Answer<RequestVexmoUnblockUser>([](const RequestVexmoUnblockUser& request, Call& call) {
    Unblock(call, request.userIdToUnblock);
    return TellOf(call, request.userIdToUnblock);
  });
});

}  // namespace

// The count and the insert are one statement, and each list is measured on its own. With a longest
// of 50, a player who has 50 gets no row while the other, with 49, still gets one. A full list is
// passed over in silence, whereas AddFriend refuses.
void AddEachOther(Call& call, int64_t one, int64_t other, size_t longest) {
  for (const auto& [userId, added] : {std::pair(one, other), std::pair(other, one)})
    call.database.Run(
        "insert or ignore into followed_users select ?1, ?2 "
        "where (select count(*) from followed_users where user = ?1) < ?3",
        userId, added, longest);
}

std::vector<VexmoUser> FriendsOfCaller(Call& call, const std::string& locale) {
  std::vector<VexmoUser> friends;
  for (const auto& [userId] : call.database.Rows<int64_t>(
           "select followed from followed_users f join accounts on id = followed where user = ? order by f.rowid",
           call.userId)) {
    VexmoUser& user = friends.emplace_back(DescribePlayer(call, userId));
    // Who has none there plays in another language, and keeps the rating of that one.
    if (DuelRatingOf(call, userId, locale)) user.rating = ShownDuelRatingOf(call, userId, locale);
  }
  return friends;
}

}  // namespace vexmo::server
