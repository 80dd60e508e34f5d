/*
 * Lets players look each other up, block and report one another, and gives the rest of the server
 * its checks for blocks. A block is stored in one direction but works in both, since
 * IsBlockedBetween looks for either. RefuseBlocked turns that answer into an error for the
 * caller's own actions, such as inviting or writing.
 */
#include "server/social/OtherUsers.h"

#include "connector/records/AccountUpdates.h"
#include "connector/records/OtherUsers.h"
#include "engine/core/Numbers.h"
#include "server/accounts/Accounts.h"
#include "server/core/Limits.h"
#include "server/social/Friendships.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr size_t LongestReport = 8 * 1024;

// Whoever has no account is left out.
std::vector<User> UsersOf(Call& call, const std::vector<std::string>& ids) {
  // Checked before the loop, as each id costs lookups of its own. An id that is no number fails
  // the whole request, while an unknown one is skipped, so the answer can be shorter than the list
  // and its places needn't match.
  RequireAtMost(ids.size(), LongestList, "users");
  std::vector<User> users;
  for (const std::string& id : ids) {
    const auto userId = ParseInteger<int64_t>(id);
    Require(userId.has_value(), "a user's id is a number");
    if (HasAccount(call, *userId)) users.push_back(UserOf(call, *userId));
  }
  return users;
}

// The description and the context share one limit in bytes: 5000 and 3192 together just fit into
// 8192. Repeated reports are all kept, as the table has no key.
Response Report(const ReportUserRequest& request, Call& call) {
  const std::string description = request.description.value_or(""), context = ToText(request.reportContext);
  RequireOtherPlayer(call, request.reportedUserId);
  RequireAtMost(description.size() + context.size(), LongestReport, "bytes of a report");
  call.database.Run("insert into reports values (?, ?, ?, ?, ?)", call.userId, request.reportedUserId, description,
                    context, call.now);
  return {};
}

const Area otherUsers([](Handlers& handlers) {
  handlers.Table("blocked_users (user integer, blocked integer, primary key (user, blocked))");
  handlers.Table("reports (user integer, reported integer, description text, context text, time integer)");

  handlers.Answer<RequestReadUsers>([](const RequestReadUsers& request, Call& call) {
    UserList list;
    list.user = UsersOf(call, request.userIds);
    return list;
  });
  handlers.Answer<RequestReadUser>([](const RequestReadUser& request, Call& call) {
    // Unlike the request for several users, this one makes an unknown player an error.
    Require(request.userIds.size() == 1, "this reads one user");
    const auto users = UsersOf(call, request.userIds);
    if (users.empty()) throw ServerError(ServerError::UserNotFound, "there is no such player");
    return users.front();
  });
  handlers.Answer<RequestBlockUser>([&lobby = handlers.Shared<Lobby>()](const RequestBlockUser& request, Call& call) {
    Block(lobby, call, request.user.userId);
    return SessionUserOf(call, call.userId);
  });
  handlers.Answer<RequestUnblockUser>([](const RequestUnblockUser& request, Call& call) {
    Unblock(call, request.user.userId);
    return SessionUserOf(call, call.userId);
  });
  handlers.Answer<ReportUserRequest>(Report);
});

}  // namespace

// The order of the two ids doesn't matter. A ban on either account counts as a block, so a banned
// player is blocked from everybody.
bool IsBlockedBetween(Call& call, int64_t one, int64_t other) {
  return call.database
      .Value<int>(
          "select 1 from blocked_users where (user = ?1 and blocked = ?2) or (user = ?2 and blocked = ?1) "
          "union all select 1 from accounts where id in (?1, ?2) and is_banned",
          one, other)
      .has_value();
}

// Goes one way: that one follows the other says nothing about the reverse.
bool HasAdded(Call& call, int64_t userId, int64_t other) {
  return call.database.Value<int>("select 1 from followed_users where user = ? and followed = ?", userId, other)
      .has_value();
}

// The error is the same for either direction and for a ban, so it doesn't tell who blocked whom.
void RefuseBlocked(Call& call, int64_t other) {
  if (IsBlockedBetween(call, call.userId, other)) throw ServerError("blocked", "one of the two has blocked the other");
}

void Block(Lobby& lobby, Call& call, int64_t other) {
  RequireOtherPlayer(call, other);
  call.database.Run("insert or ignore into blocked_users values (?, ?)", call.userId, other);
  // Waiting invitations in both directions have to go, because accepting one checks only that it
  // exists, not whether there is a block.
  EndInvites(call, call.userId, other);
  lobby.EndInvitationsBetween(call, other);
}

// Lifts only the caller's own block. If the other one has blocked the caller too, the two stay
// blocked, and ended invitations don't come back.
void Unblock(Call& call, int64_t other) {
  call.database.Run("delete from blocked_users where user = ? and blocked = ?", call.userId, other);
}

}  // namespace vexmo::server
