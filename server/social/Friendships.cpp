/*
 * Keeps friendships, the invitations to them, and a separate one-way list of followed players. An
 * invitation is a row from one player to another, which is deleted when it is accepted, declined
 * or overtaken. A friendship is a pair of rows, one for each direction, so each player's list is a
 * lookup by one column. Befriend is the one place that writes the pair, and it leaves the question
 * of whether the two may be friends to its callers.
 */
#include "server/social/Friendships.h"

#include "connector/records/Friends.h"
#include "server/accounts/Accounts.h"
#include "server/social/OtherUsers.h"

namespace vexmo::server {

using namespace connector;

namespace {

// The query must take the caller's id as its one parameter and return one column of user ids. The
// list is set even if nothing is found, so it is empty rather than absent.
SingleOrArray<User> UsersOf(Call& call, std::string_view sql) {
  SingleOrArray<User> users;
  users.emplace();
  for (const auto& [userId] : call.database.Rows<int64_t>(sql, call.userId)) users->push_back(UserOf(call, userId));
  return users;
}

// Taken back, declined or accepted.
bool EndInvite(Call& call, int64_t from, int64_t to) {
  // A higher count of changes afterwards means that there was an invitation to delete.
  const int64_t before = call.database.TotalChanges();
  call.database.Run("delete from friendship_invites where user = ? and invited = ?", from, to);
  return call.database.TotalChanges() != before;
}

// Inviting a friend or repeating an invitation changes nothing and is no error. If 5 has invited 8
// and 8 now invites 5, the waiting invitation is used up and the two are friends at once.
void Invite(Call& call, int64_t other) {
  RequireOtherPlayer(call, other);
  RefuseBlocked(call, other);
  // One direction is enough to look at, since both rows are written and deleted together.
  if (call.database.Value<int>("select 1 from friendships where user = ? and friend = ?", call.userId, other)) return;
  if (EndInvite(call, other, call.userId)) return Befriend(call, other, call.userId);
  call.database.Run("insert or ignore into friendship_invites values (?, ?)", call.userId, other);
}

// What is public of another player, in the record that these requests answer with.
SessionUser TellOf(Call& call, std::optional<int64_t> userId) {
  // Only the part that belongs to User is filled in, and the fields of a session keep their
  // defaults. A missing id is looked up as 0, and a record without a username is answered as an
  // unknown player.
  SessionUser user;
  static_cast<User&>(user) = UserOf(call, userId.value_or(0));
  if (!user.username) throw ServerError(ServerError::UserNotFound, "there is no such player");
  return user;
}

const Area friendships([](Handlers& handlers) {
  handlers.Table("friendships (user integer, friend integer, since integer, primary key (user, friend))");
  handlers.Table("friendship_invites (user integer, invited integer, primary key (user, invited))");
  handlers.Table("followed_users (user integer, followed integer, primary key (user, followed))");

  handlers.Answer<RequestInviteToFriendship>([](const RequestInviteToFriendship& request, Call& call) {
    Invite(call, request.friendUserId);
    return Response();
  });
  handlers.Answer<RequestAcceptFriendshipInvite>([](const RequestAcceptFriendshipInvite& request, Call& call) {
    // Only an invitation addressed to the caller leads to a friendship; one that the caller sent
    // doesn't count.
    if (!EndInvite(call, request.friendUserId, call.userId))
      throw ServerError(ServerError::EntityNotFound, "there is no such invitation");
    Befriend(call, request.friendUserId, call.userId);
    return Response();
  });
  handlers.Answer<RequestDeclineFriendshipInvite>([](const RequestDeclineFriendshipInvite& request, Call& call) {
    // Declining what isn't there succeeds too.
    EndInvite(call, request.friendUserId, call.userId);
    return Response();
  });
  handlers.Answer<RequestTerminateFriendship>([](const RequestTerminateFriendship& request, Call& call) {
    // Deletes both rows. The second pair names its columns in reverse, so the ids are passed in
    // the same order twice.
    call.database.Run("delete from friendships where (user = ? and friend = ?) or (friend = ? and user = ?)",
                      call.userId, request.friendUserId, call.userId, request.friendUserId);
    return Response();
  });
  handlers.Answer<RequestListFriends>([](const RequestListFriends&, Call& call) {
    CacheableFriendshipList list;
    // The longest friendships come first.
    list.users = UsersOf(call, "select friend from friendships where user = ? order by since");
    list.pendingFriendshipRequestsReceived = UsersOf(call, "select user from friendship_invites where invited = ?");
    list.pendingFriendshipRequestsSent = UsersOf(call, "select invited from friendship_invites where user = ?");
    return list;
  });

  handlers.Answer<RequestFindFriend>([](const RequestFindFriend& request, Call& call) {
    return TellOf(call, AccountNamed(call, request.user.username.value_or("")));
  });
  handlers.Answer<RequestAddFriend>([](const RequestAddFriend& request, Call& call) {
    RequireOtherPlayer(call, request.user.userId);
    // Following goes one way and needs no consent. Doing it twice leaves one row.
    call.database.Run("insert or ignore into followed_users values (?, ?)", call.userId, request.user.userId);
    return TellOf(call, request.user.userId);
  });
  handlers.Answer<RequestRemoveFriend>([](const RequestRemoveFriend& request, Call& call) {
    call.database.Run("delete from followed_users where user = ? and followed = ?", call.userId, request.user.userId);
    return TellOf(call, request.user.userId);
  });
});

}  // namespace

// Tries both directions, as each of the two may have invited the other.
void EndInvites(Call& call, int64_t one, int64_t other) {
  EndInvite(call, one, other);
  EndInvite(call, other, one);
}

// Clears waiting invitations first, or friends would still be listed as pending. For two who are
// friends already the rows stay as they are, with their first date.
void Befriend(Call& call, int64_t one, int64_t other) {
  EndInvites(call, one, other);
  call.database.Run("insert or ignore into friendships values (?, ?, ?), (?, ?, ?)", one, other, call.now, other, one,
                    call.now);
}

}  // namespace vexmo::server
