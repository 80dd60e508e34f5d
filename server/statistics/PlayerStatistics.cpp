/*
 * Answers with a player's results and rank, with the caller's results against friends, and tallies
 * the thumbs that questions get. The results are counted elsewhere; here they are read from the
 * all-time period under fixed names, so a name must match the one it was counted under. The rank
 * comes from the duel ratings of one locale, and thumbs go to a table of their own.
 */
#include "server/accounts/Accounts.h"
#include "server/accounts/VexmoAccounts.h"
#include "server/core/Limits.h"
#include "server/social/VexmoFriends.h"
#include "server/statistics/Counting.h"
#include "server/statistics/Rankings.h"
#include "social/statistics/StatisticsRequests.h"

namespace vexmo::server {

using namespace social;
using connector::ServerError;

namespace {

// Without their names, which the client has in every language.
std::vector<CategorySuccessRatio> PlayedCategories(Call& call, int64_t userId) {
  constexpr int lastCategory = 22;  // that the client counts
  std::vector<CategorySuccessRatio> played;
  for (int category = 1; category <= lastCategory; ++category) {
    const int answered = CountedForAllTime(call, userId, fmt::format("QuestionsAnswered:{}", category));
    // Keeps categories without an answer out of the list, and a 0 out of the division below. With
    // 12 answered and 9 of them correct the ratio is 0.75.
    if (answered == 0) continue;
    const int correct = CountedForAllTime(call, userId, fmt::format("QuestionsAnsweredCorrect:{}", category));
    played.push_back({.categoryId = category, .ratio = double(correct) / answered});
  }
  return played;
}

VexmoUserStatisticsClassic OfPlayer(const RequestVexmoUserStatistics& request, Call& call) {
  const int64_t userId = request.queryUserId;
  const std::string locale = request.vexmoLocale.value_or("");
  // Comes first because the counters don't fail for an unknown id: it would look like a player who
  // hasn't played.
  if (!HasAccount(call, userId)) throw ServerError(ServerError::UserNotFound, "there is no such player");

  VexmoUserStatisticsClassic answer;
  answer.numberOfGamesWon = CountedForAllTime(call, userId, "WonGames:default");
  answer.numberOfGamesTied = CountedForAllTime(call, userId, "TiedGames:default");
  answer.numberOfGamesLost = CountedForAllTime(call, userId, "LostGames:default");
  // Games played have no counter in this sum: 5 won, 1 tied and 4 lost make 10.
  answer.numberOfGamesPlayed = answer.numberOfGamesWon + answer.numberOfGamesTied + answer.numberOfGamesLost;
  answer.numberOfPerfectGames = CountedForAllTime(call, userId, "GamesWithMaxScore:default");
  answer.numberOfQuestionsAnswered = CountedForAllTime(call, userId, "QuestionsAnswered:default");
  answer.numberOfQuestionsCorrect = CountedForAllTime(call, userId, "QuestionsAnsweredCorrect:default");
  answer.playerCategoryStatistics = PlayedCategories(call, userId);
  answer.publicUserState = DescribePlayer(call, userId).publicUserState;

  // Who hasn't played yet stands where the first rating would. The order is that of the list of the best players.
  answer.rating = ShownDuelRatingOf(call, userId, locale);
  // Compares exact ratings, since 1200.4 and 1200.3 are both shown as 1200; equal ones go by the
  // lower user id. If user 5 has 1200 and the others are 1210, 1200 for user 3 and 1190, then
  // others is 3 and ahead is 2, which makes rank 3 of 4. The query leaves the player out, so both
  // get 1 added. With nobody else, total() gives 0 where sum() would give null.
  const auto [others, ahead] =
      call.database
          .Rows<int, int>(
              "select count(*), total(rating > ?1 or (rating = ?1 and user < ?2)) from rankings join accounts on id = "
              "user where template = ?3 and namespace = ?4 and user != ?2 and not is_banned",
              DuelRatingOf(call, userId, locale).value_or(answer.rating), userId, DuelRanking, locale)
          .front();
  answer.numberOfUsers = others + 1;
  answer.rank = ahead + 1;
  return answer;
}

VexmoFriendsStatistics AgainstFriends(const RequestVexmoFriendsStatistics& request, Call& call) {
  VexmoFriendsStatistics answer;
  for (const auto& each : FriendsOfCaller(call, request.vexmoLocale.value_or(""))) {
    auto& results = answer.apiStatisticsResponse->emplace_back(VexmoFriendStatistics::Of(each));
    // The caller is the user of these rows and the friend the rival, so games won are the caller's
    // wins and not the friend's.
    results.gamesWon = CountedForAllTime(call, call.userId, "RivalGamesWon:default", each.userId);
    results.gamesTied = CountedForAllTime(call, call.userId, "RivalGamesTied:default", each.userId);
    results.gamesLost = CountedForAllTime(call, call.userId, "RivalGamesLost:default", each.userId);
  }
  return answer;
}

connector::Response CountThumbs(const RequestReportQuestionRating& request, Call& call) {
  RequireAtMost(request.questionData.size(), LongestList, "ratings");
  for (const auto& [revisionId, thumbs] : request.questionData) {
    Require(thumbs == "UP" || thumbs == "DOWN", "a thumb points UP or DOWN");
    // The first thumb of a kind makes the row with 1, and later ones meet the primary key and add
    // 1. Who rated isn't stored, so this counts ratings and not players.
    call.database.Run("insert into question_thumbs values (?, ?, 1) on conflict do update set count = count + 1",
                      revisionId, thumbs);
  }
  return {};
}

const Area playerStatistics([](Handlers& handlers) {
  handlers.Table("question_thumbs (revision integer, thumbs text, count integer, primary key (revision, thumbs))");
  handlers.Answer<RequestVexmoUserStatistics>(OfPlayer);
  handlers.Answer<RequestVexmoFriendsStatistics>(AgainstFriends);
  handlers.Answer<RequestReportQuestionRating>(CountThumbs);
});

}  // namespace
}  // namespace vexmo::server
