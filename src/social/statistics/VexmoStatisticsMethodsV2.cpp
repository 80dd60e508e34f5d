/*
 * Turns counter sets from the backend's StatisticMethods into the records that callers use. Each
 * public query builds its parameters, sends them through Counters() and converts the answer in a
 * Then callback, so results arrive through promises. A player's set goes through ToRecord, which
 * also needs the category list for the current language. The friends' results take two requests in
 * a row: first the friend list, then one query per friend, matched up again by position in
 * ResultsAgainst.
 */
#include "social/statistics/VexmoStatisticsMethodsV2.h"

#include "backend/statistics/StatisticMethods.h"
#include "engine/core/Numbers.h"
#include "questions/categories/CategoriesHelper.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "social/friends/VexmoFriendMethods.h"

namespace vexmo::social {

using backend::GetUserStatsParameters;
using backend::StatisticOwner;
using tracking::VexmoClassicRankStats;
using tracking::VexmoFriendStats;
using tracking::VexmoUserStats;
using FriendsResults = std::optional<VexmoFriendsStatistics>;

namespace {

// Below it the totals are added up from the categories, which were counted first.
constexpr int LeastTrustedTotal = 100;

backend::StatisticMethods& Counters() { return Assets::Named<backend::StatisticMethods>("StatisticMethods"); }

// Reads one category's counter, whose entry name is the prefix and the id joined by a colon:
// "QuestionsAnswered" and "7" give "QuestionsAnswered:7". A missing entry counts as 0.
int ValueOf(const VexmoUserStats& stats, std::string_view prefix, std::string_view categoryId) {
  const auto* entry = stats.GetEntryFromName(fmt::format("{}:{}", prefix, categoryId));
  return entry ? entry->Value : 0;
}

// Pairs friends[i] with sets[i], so both lists must have the same order. If their sizes differ the
// pairing can't be relied on, and the whole result is none rather than a partial list.
FriendsResults ResultsAgainst(const std::vector<VexmoUser>& friends,
                              const std::vector<std::vector<VexmoFriendStats>>& sets) {
  if (sets.size() != friends.size()) return std::nullopt;
  VexmoFriendsStatistics all;
  for (size_t i = 0; i < friends.size(); ++i) {
    auto& results = all.apiStatisticsResponse->emplace_back(VexmoFriendStatistics::Of(friends[i]));
    // A friend without counters stays in the list, with the values that VexmoFriendStatistics::Of
    // gave.
    if (sets[i].empty()) continue;
    results.gamesWon = sets[i].front().FriendGamesWon.Value;
    results.gamesTied = sets[i].front().FriendGamesTied.Value;
    results.gamesLost = sets[i].front().FriendGamesLost.Value;
  }
  return all;
}

Promise<FriendsResults> ReadResultsAgainst(int64_t userId, const std::vector<VexmoUser>& friends) {
  // Resolved without a value, which is an empty optional: no request goes out when there is nobody
  // to ask about.
  if (friends.empty()) return Promise<FriendsResults>::Resolved();
  std::vector<GetUserStatsParameters> queries;
  for (const VexmoUser& each : friends)
    queries.push_back(
        {.StatisticOwner = StatisticOwner::FromUserId(userId), .Rival = StatisticOwner::FromUserId(each.userId)});
  // The callbacks hold copies of this promise and of `friends`, because the answer can come after
  // this function has returned. Both outcomes resolve it: a failed request is logged and becomes
  // none, so callers don't see it as an error.
  Promise<FriendsResults> results;
  Counters()
      .GetUserStatistics<VexmoFriendStats>(queries)
      .Then([results, friends](const auto& sets) { results.Resolve(ResultsAgainst(friends, sets)); })
      .Catch([results](const std::exception& error) {
        Log::Warning(error.what());
        results.Resolve();
      });
  return results;
}

}  // namespace

VexmoStatisticsMethodsV2& VexmoStatisticsMethodsV2::Instance() {
  return Assets::Named<VexmoStatisticsMethodsV2>("VexmoStatisticsMethodsV2");
}

// Games played is the sum of won, tied and lost, not a counter of its own. Rating, rank and number
// of users aren't touched and stay 0.
VexmoUserStatisticsClassic VexmoStatisticsMethodsV2::ToRecord(const VexmoUserStats& stats) {
  VexmoUserStatisticsClassic record;
  record.numberOfGamesWon = stats.WonGames.Value;
  record.numberOfGamesTied = stats.TiedGames.Value;
  record.numberOfGamesLost = stats.LostGames.Value;
  record.numberOfGamesPlayed = record.numberOfGamesWon + record.numberOfGamesTied + record.numberOfGamesLost;
  record.numberOfPerfectGames = stats.GamesWithMaxScore.Value;
  for (const auto* category : questions::CategorySpriteMapper::Instance().GetAllCategoryMapsForLanguage()) {
    const int answered = ValueOf(stats, "QuestionsAnswered", category->ID);
    // Leaves out categories the player has never answered in, and keeps the division below from
    // having a zero divisor.
    if (answered == 0) continue;
    const int correct = ValueOf(stats, "QuestionsAnsweredCorrect", category->ID);
    // An id that isn't a number is stored as 0. The cast makes this a real division: 3 right of 4
    // gives 0.75, where integers would give 0.
    record.playerCategoryStatistics->push_back({ParseInteger<int64_t>(category->ID).value_or(0),
                                                questions::CategoriesHelper::GetCategoryName(category->ID),
                                                static_cast<double>(correct) / answered});
    record.numberOfQuestionsAnswered += answered;
    record.numberOfQuestionsCorrect += correct;
  }
  // Both totals are replaced together, so that right answers and answers come from the same
  // source. With 80 answers summed from the categories, a counter of 60 is ignored and 80 stays; a
  // counter of 250 replaces it.
  if (stats.QuestionsAnswered.Value >= LeastTrustedTotal) {
    record.numberOfQuestionsAnswered = stats.QuestionsAnswered.Value;
    record.numberOfQuestionsCorrect = stats.QuestionsAnsweredCorrect.Value;
  }
  return record;
}

Promise<VexmoUserStatisticsClassic> VexmoStatisticsMethodsV2::GetUserStatistics(int64_t userId) {
  const GetUserStatsParameters query{.StatisticOwner = StatisticOwner::FromUserId(userId)};
  // An answer without any set is converted from a default VexmoUserStats, so the caller still gets
  // a record.
  return Counters().GetUserStatistics<VexmoUserStats>(query).Then(
      [](const auto& sets) { return ToRecord(sets.empty() ? VexmoUserStats() : sets.front()); });
}

Promise<VexmoClassicRankStats> VexmoStatisticsMethodsV2::GetClassicRank(int64_t userId) {
  // The current locale goes along as a suffix, so the rank counters asked for depend on the
  // language in use at the time of the call.
  const GetUserStatsParameters query{.Suffix = {services::VXLanguageHelper::GetCurrentLocale()},
                                     .StatisticOwner = StatisticOwner::FromUserId(userId)};
  return Counters().GetUserStatistics<VexmoClassicRankStats>(query).Then(
      [](const auto& sets) { return sets.empty() ? VexmoClassicRankStats() : sets.front(); });
}

Promise<FriendsResults> VexmoStatisticsMethodsV2::GetFriendsStatistics() {
  // The user id is read when the call is made, not when the friend list arrives, so the queries
  // are about the player who asked.
  return VexmoFriendMethods::Instance().ListFriends().Then(
      [userId = UserMethods().GetUserId()](const auto& friends) { return ReadResultsAgainst(userId, friends); });
}

const Register<VexmoStatisticsMethodsV2> registered;

}  // namespace vexmo::social
