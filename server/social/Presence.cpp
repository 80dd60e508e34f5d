/*
 * Records when each player was last seen and what they were doing, and tells from that who is
 * online. NotePresence is the writer: it keeps one row for a player in presences and one for each
 * of their namespaces in presence_buckets. The handlers read these rows, except the one for an
 * update, which checks the request and answers with the caller's id but stores nothing. Times are
 * milliseconds on the clock of call.now, and a player counts as online while the noted time is
 * less than OnlineFor ago.
 */
#include "server/social/Presence.h"

#include <algorithm>

#include "connector/records/Friends.h"
#include "connector/records/OtherUsers.h"
#include "server/accounts/Accounts.h"
#include "server/core/Limits.h"
#include "server/social/OtherUsers.h"
#include "server/statistics/StatisticBoard.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr int64_t OnlineFor = 5 * 60'000;  // after the last request
// The noted time may lag behind the last request by up to this much. Noted at 0 and heard again at
// 30'000, a player keeps the 0 and counts as gone at 300'000, which is 270 seconds after that
// request.
constexpr int64_t NotedEvery = 30'000;     // when nothing changes, so that a read seldom waits for the disk
constexpr size_t MostBuckets = 8;

bool IsFit(const ApplicationActivityStatus& status) {
  if (!status.presenceBucketUpdates) return true;
  const auto& buckets = *status.presenceBucketUpdates;
  return buckets.size() <= MostBuckets && std::all_of(buckets.begin(), buckets.end(), [](const auto& bucket) {
           return !bucket.nameSpace.empty() && bucket.nameSpace.size() <= LongestWord;
         });
}

// Only of those who have added the caller, or a stranger could follow when somebody is there and when they sleep.
OnlineStatusResponse CheckStatus(const RequestCheckOnlineStatusForUsers& request, Call& call) {
  RequireAtMost(request.friendsToCheck.size(), LongestList, "users");
  OnlineStatusResponse answer;
  answer.onlineStatuses.emplace();
  for (const int64_t userId : request.friendsToCheck) {
    // It is userId who must have added the caller, not the reverse. Whoever fails this, or has no
    // row yet, is left out of the answer without an error.
    if (!HasAdded(call, userId, call.userId) || IsBlockedBetween(call, call.userId, userId)) continue;
    // A time later than call.now counts as 0 ago. At 299'999 ms the activity is still told; at
    // 300'000 the player is offline and the activity is 0.
    for (const auto& [activity, away] : call.database.Rows<int, int64_t>(
             "select activity, max(? - seen, 0) from presences where user = ?", call.now, userId))
      answer.onlineStatuses->push_back({userId, away < OnlineFor, away < OnlineFor ? activity : 0, away});
  }
  return answer;
}

std::vector<StatisticBoard> BoardsOf(Call& call, const std::vector<FindOnlineUsersStatisticsRequest>& queries) {
  std::vector<StatisticBoard> boards;
  for (const auto& [names, aggregation] : queries) {
    // The limit holds for the queries together: the boards made so far plus the names of this
    // query, checked before they are built.
    RequireAtMost(boards.size() + names.size(), LongestList, "statistics");
    for (const std::string& name : names)
      boards.emplace_back(call, name, StatisticPeriod::Named(aggregation, 0, call.now));
  }
  return boards;
}

// Those who let themselves be found in the namespace, the nearest value first.
FindOnlineUsersResponse FindUsers(const RequestFindOnlineUsers& request, Call& call) {
  RequireWord(request.onlineNamespace, "the namespace");
  Require(request.desiredNumberOfUsers > 0, "nobody is asked for");
  const size_t wanted = std::min(size_t(request.desiredNumberOfUsers), LongestList);
  const auto boards =
      BoardsOf(call, request.statisticsRequests.value_or(std::vector<FindOnlineUsersStatisticsRequest>()));

  FindOnlineUsersResponse answer;
  answer.users.emplace();
  // With a reference of 100, the values 105, 90 and 110 come in this order if the player with 90
  // has the lower id. The query has no limit because the loop still drops blocked players, and a
  // limit would leave the answer short.
  for (const auto& [userId] : call.database.Rows<int64_t>(
           "select user from presence_buckets join accounts on id = user "
           "where namespace = ? and seen > ? and user != ? and not is_banned order by abs(value - ?), user",
           request.onlineNamespace, call.now - OnlineFor, call.userId, double(request.referenceValue))) {
    if (IsBlockedBetween(call, call.userId, userId)) continue;
    UserWithStats& found = answer.users->emplace_back();
    found.user = UserOf(call, userId);
    found.statisticEntries.emplace();
    for (const StatisticBoard& board : boards) found.statisticEntries->push_back(board.Read(userId));
    if (answer.users->size() == wanted) break;
  }
  return answer;
}

const Area presence([](Handlers& handlers) {
  handlers.Table("presences (user integer primary key, activity integer, seen integer)");
  handlers.Table(
      "presence_buckets (user integer, namespace text, value integer, seen integer, primary key (user, namespace))");
  handlers.Answer<RequestUpdateOnlinePresence>([](const RequestUpdateOnlinePresence& request, Call& call) {
    Require(request.applicationActivityStatus && IsFit(*request.applicationActivityStatus),
            "a presence has an activity and a few buckets with names");
    UserStateResponse answer;
    answer.requestedUserId = call.userId;
    return answer;
  });
  handlers.Answer<RequestCheckOnlineStatusForUsers>(CheckStatus);
  handlers.Answer<RequestFindOnlineUsers>(FindUsers);
});

}  // namespace

void NotePresence(Call& call, const Json& request) {
  ApplicationActivityStatus status;
  if (const Json* member = FindMember(request, "applicationActivityStatus")) FromJson(*member, status);
  // An existing row is written only for another activity or when its time is more than NotedEvery
  // old. A request without the member counts as the default activity.
  call.database.Run(
      "insert into presences values (?1, ?2, ?3) on conflict (user) do update set activity = ?2, seen = ?3 "
      "where activity != ?2 or seen < ?3 - ?4",
      call.userId, status.activityId, call.now, NotedEvery);
  if (!status.presenceBucketUpdates || !IsFit(status)) return;  // no reason to lose the purchase that it came with
  // Takes out just the rows that FindUsers would pass over by their time. Fresher namespaces stay,
  // even if this request doesn't name them.
  call.database.Run("delete from presence_buckets where user = ? and seen <= ?", call.userId, call.now - OnlineFor);
  for (const auto& [nameSpace, value] : *status.presenceBucketUpdates)
    call.database.Run(
        "insert into presence_buckets values (?1, ?2, ?3, ?4) on conflict (user, namespace) "
        "do update set value = ?3, seen = ?4 where value != ?3 or seen < ?4 - ?5",
        call.userId, nameSpace, value, call.now, NotedEvery);
}

// Leaves out ids from FirstCastId on. The caller is in the list too when their own presence is
// fresh.
std::vector<int64_t> PeopleOnline(Call& call) {
  std::vector<int64_t> people;
  for (const auto& [userId] : call.database.Rows<int64_t>("select user from presences where seen > ? and user < ?",
                                                          call.now - OnlineFor, FirstCastId))
    people.push_back(userId);
  return people;
}

}  // namespace vexmo::server
