/*
 * Answers three requests for ranking lists: the best duel players of a locale, the caller's
 * friends, and the writers of questions. The database sorts and cuts the global list, while the
 * other two are gathered whole and sorted in memory by BestFirst. Whoever is listed, the order
 * rests on one number, so each path fills `rating` before it returns.
 */
#include "server/accounts/VexmoAccounts.h"
#include "server/opponents/Cast.h"
#include "server/social/VexmoFriends.h"
#include "server/statistics/Rankings.h"
#include "social/leaderboards/TopListRequests.h"

namespace vexmo::server {

using namespace social;
using account::VexmoUser;
using account::VexmoUserListResponse;

namespace {

constexpr int Length = 50;

// The sort is stable, so equal ratings keep the order they came in. Two writers with 12 questions
// each stay in the order of their names, because the map yields them that way.
VexmoUserListResponse BestFirst(std::vector<VexmoUser> users) {
  std::ranges::stable_sort(users, std::greater(), &VexmoUser::rating);
  return {{}, std::move(users)};
}

VexmoUserListResponse BestPlayers(const RequestVexmoGlobalTopList& request, Call& call) {
  const std::string locale = request.vexmoLocale.value_or("");
  std::vector<VexmoUser> best;
  // The user id breaks ties, so players of equal rating at the edge of the 50 rows don't change
  // places between calls.
  for (const auto& [userId] : call.database.Rows<int64_t>("select user from rankings join accounts on id = user where "
                                                          "template = ? and namespace = ? and not is_banned "
                                                          "order by rating desc, user limit ?",
                                                          DuelRanking, locale, Length))
    best.emplace_back(DescribePlayer(call, userId)).rating = ShownDuelRatingOf(call, userId, locale);
  return {{}, best};
}

// A list ranks by `rating`, which for a writer is the number of questions.
const Area topLists([](Handlers& handlers) {
  handlers.Answer<RequestVexmoGlobalTopList>(BestPlayers);
  handlers.Answer<RequestVexmoFriendsTopList>([](const RequestVexmoFriendsTopList& request, Call& call) {
    return BestFirst(FriendsOfCaller(call, request.vexmoLocale.value_or("")));  // the client adds its own player
  });
  handlers.Answer<RequestVexmoQuestionWritersTopList>(
      [written = handlers.DataFile<std::map<std::string, int>>("questionWriters.json")](const auto&, Call& call) {
        std::vector<VexmoUser> writers;
        // A name that no cast member bears is passed over, so the list can be shorter than the
        // data.
        for (const auto& [name, count] : written)
          if (const auto member = CastMemberNamed(call, name))
            writers.emplace_back(DescribePlayer(call, *member)).rating = count;
        return BestFirst(writers);
      });
});

}  // namespace
}  // namespace vexmo::server
