#include "server/rooms/duel/DuelResult.h"

#include <cmath>

#include "connector/records/Rankings.h"
#include "engine/core/Numbers.h"
#include "server/accounts/Accounts.h"
#include "server/accounts/VexmoAccounts.h"
#include "server/statistics/Counting.h"
#include "server/statistics/Rankings.h"

namespace vexmo::server {

namespace {

constexpr double LargestStep = 24;  // the game names it when a player is about to give up

// Elo's rule; `outcome` is 1 for a win and 0.5 for a draw. Nobody expects anything of a beginner, whose wins count in
// full and whose defeats cost nothing.
double RatingAfter(double own, double other, double outcome, bool isBeginner) {
  const double expected = isBeginner ? 0 : 1 / (1 + std::pow(10, (other - own) / 400));
  const double rating = RoundHalfToEven(own + LargestStep * (outcome - expected));
  if (rating != FirstDuelRating) return rating;
  return rating + (outcome > 0 ? 1 : -1);  // to the game, the first rating means "has never played"
}

}  // namespace

bool IsBeginner(Call& call, int64_t userId) {
  const int won = CountedForAllTime(call, userId, "WonGames:default");
  return userId < FirstCastId && won < 5 && CountedForAllTime(call, userId, "LostGames:default") >= 2 * won;
}

void BookResult(Call& call, Room& room, const Duel& duel, int64_t loser) {
  // A friend may play in another language, and finds the points in the lists of that one. The cast stands in them all.
  const std::string ofRoom = TextOf(room.State().clientParameters, "rankingNamespace");
  std::map<int64_t, std::string> nameSpaces;
  std::map<int64_t, double> before;
  for (const int64_t userId : duel.joined) {
    nameSpaces[userId] = userId < FirstCastId ? LocaleOf(call, userId, ofRoom) : ofRoom;
    before[userId] = DuelRatingOf(call, userId, nameSpaces[userId]).value_or(FirstDuelRating);
  }

  std::vector<connector::RankingUpdate> updates;
  for (const int64_t userId : duel.joined) {
    const std::string& nameSpace = nameSpaces[userId];
    const int64_t rival = duel.OpponentOf(userId);
    const auto [outcome, word] = loser == rival ? std::pair(1.0, "Won")
                                 : loser        ? std::pair(0.0, "Lost")
                                                : std::pair(0.5, "Tied");
    const double rating = RatingAfter(before[userId], before[rival], outcome, IsBeginner(call, userId));
    updates.push_back({1, std::to_string(userId), "user", nameSpace, Duel::RankingTemplate, before[userId], rating});
    SetDuelRating(call, userId, nameSpace, rating);
    call.database.Run("update players set rating = ? where user = ?", int(rating), userId);
    Count(call, userId, "ClassicRank:" + nameSpace, int(rating));
    Count(call, userId, "NumberOfGames:default", 1);
    Count(call, userId, fmt::format("{}Games:default", word), 1);
    Count(call, userId, fmt::format("RivalGames{}:default", word), 1, rival);
    if (duel.ScoreOf(userId) == Duel::Rounds * Duel::QuestionsPerRound)
      Count(call, userId, "GamesWithMaxScore:default", 1);
  }
  room.Append({"ranking_updates", {{"updatedRankings", ToJson(updates)}}});
}

}  // namespace vexmo::server
