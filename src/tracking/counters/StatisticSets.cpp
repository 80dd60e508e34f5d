/*
 * Maps each set's counters to the server's names for them, and writes a played duel round back.
 * Reads go through the tables: a name leads to an accessor, and the accessor to the entry inside a
 * given object. CommitRound goes the other way, filling one transaction for the totals and, with a
 * known category, another for that.
 */
#include "tracking/counters/StatisticSets.h"

#include "backend/HubModules.h"
#include "backend/statistics/StatisticMethods.h"

namespace vexmo::tracking {

using backend::StatEntries;
using backend::StatisticEntry;

const StatEntries<VexmoUserStats>& VexmoUserStats::Statistics() {
  using S = VexmoUserStats;
  // Built on the first call and shared afterwards: 7 fixed entries and 2 for each of the 22
  // categories make 51.
  static const auto statistics = [] {
    StatEntries<S> entries = {
        {{"WonGames", "default"}, &S::WonGames},
        {{"TiedGames", "default"}, &S::TiedGames},
        {{"LostGames", "default"}, &S::LostGames},
        {{"GamesWithMaxScore", "default"}, &S::GamesWithMaxScore},
        {{"NumberOfGames", "default"}, &S::NumberOfGames},
        {{"QuestionsAnswered", "default"}, &S::QuestionsAnswered},
        {{"QuestionsAnsweredCorrect", "default"}, &S::QuestionsAnsweredCorrect},
    };
    for (int id = 1; id <= LastCategoryId; ++id) {
      // Captures id by value, since the accessor outlives the loop. Category 1 lands on index 0
      // and category 22 on index 21, the last of the array.
      entries.push_back({{"QuestionsAnswered", std::to_string(id)},
                         [id](S& stats) -> StatisticEntry& { return stats.QuestionsAnsweredByCategory[id - 1]; }});
      entries.push_back({{"QuestionsAnsweredCorrect", std::to_string(id)}, [id](S& stats) -> StatisticEntry& {
                           return stats.QuestionsAnsweredCorrectByCategory[id - 1];
                         }});
    }
    return entries;
  }();
  return statistics;
}

const StatisticEntry* VexmoUserStats::GetEntryFromName(std::string_view name) const {
  // The accessors take a mutable object, hence the cast; the caller gets a const pointer into this
  // object, valid only as long as the object lives.
  for (const auto& stat : Statistics())
    if (stat.Name("").ToString() == name) return &stat.PropertyAccessor(const_cast<VexmoUserStats&>(*this));
  return nullptr;
}

StatEntries<VexmoFriendStats> VexmoFriendStats::Statistics() {
  return {{{.Prefix = "RivalGamesWon", .Rivalry = true}, &VexmoFriendStats::FriendGamesWon},
          {{.Prefix = "RivalGamesTied", .Rivalry = true}, &VexmoFriendStats::FriendGamesTied},
          {{.Prefix = "RivalGamesLost", .Rivalry = true}, &VexmoFriendStats::FriendGamesLost}};
}

StatEntries<VexmoClassicRankStats> VexmoClassicRankStats::Statistics() {
  return {{{"ClassicRank"}, &VexmoClassicRankStats::ClassicRank}};
}

StatEntries<VexmoCategoryStatTransaction> VexmoCategoryStatTransaction::Statistics() {
  const backend::StatFetchOptions allTime{.FetchStatisticUpdates = true,
                                          .Aggregations = {backend::StatisticAggregationPeriod::AllTime}};
  return {{{"QuestionsAnswered"}, &VexmoCategoryStatTransaction::QuestionsAnswered, allTime},
          {{"QuestionsAnsweredCorrect"}, &VexmoCategoryStatTransaction::QuestionsAnsweredCorrect, allTime}};
}

void VexmoCategoryStatTransaction::CommitRound(const std::string& round, int score, std::optional<int> categoryId) {
  constexpr int questionsPerRound = 3;
  auto* statistics = backend::FindModule<backend::StatisticMethods>();
  if (!statistics) return;
  const auto commit = [&](backend::StatisticSuffix suffix) {
    // The request id comes out the same on each device that commits this round, yet differs
    // between the totals and the category: round "r1" with category 7 gives "r1:7" for the latter.
    // With one shared id the two would look like a single request.
    auto transaction = statistics->CreateNewStatisticTransaction<VexmoCategoryStatTransaction>(
        {.Suffix = suffix, .RequestId = round + ":" + suffix.String});
    transaction.GetStatTransaction().QuestionsAnswered = StatisticEntry::Create(questionsPerRound);
    transaction.GetStatTransaction().QuestionsAnsweredCorrect = StatisticEntry::Create(score);
    transaction.Commit();
  };
  commit({});
  if (categoryId) commit({std::to_string(*categoryId)});
}

}  // namespace vexmo::tracking
