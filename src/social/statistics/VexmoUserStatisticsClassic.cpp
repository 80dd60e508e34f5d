/*
 * Derives averages, shares and a ranking of categories from the raw counts in a record. Share does
 * the divisions between counts and gives 0 for an empty whole, so a new player's record yields
 * zeros instead of NaN. Nothing is stored: each call works from the counts as they are.
 */
#include "social/statistics/VexmoUserStatisticsClassic.h"

#include "engine/core/Numbers.h"

namespace vexmo::social {

namespace {
constexpr float QuestionsOfRound = 3, RoundsOfDuel = 6;

float Share(int part, int whole) { return whole == 0 ? 0 : static_cast<float>(part) / static_cast<float>(whole); }
}  // namespace

// A ratio of 0.625 is 62.5 percent and becomes 62, since halves go to the even neighbour. Only the
// upper end is limited.
int CategorySuccessRatio::GetRatioPercent() const { return std::min(100, ToInt(RoundHalfToEven(ratio * 100))); }

std::string CategorySuccessRatio::ToString() const {
  return fmt::format("<color=#ff9900>[CategorySuccessRatio] category:{0}</color> ratio:{1} category Id:{2}",
                     categoryName, ratio, categoryId);
}

// Scales the success ratio to a duel's length: 27 right of 36 is 0.75, times 3 times 6 gives 13.5.
float VexmoUserStatisticsClassic::GetAverageScore() const {
  return numberOfGamesPlayed == 0 ? 0 : GetAnswerSuccessRatio() * QuestionsOfRound * RoundsOfDuel;
}

float VexmoUserStatisticsClassic::GetAnswerSuccessRatio() const {
  // Capped because the two counts are separate numbers, and right answers could exceed the answers
  // given.
  return std::min(Share(numberOfQuestionsCorrect, numberOfQuestionsAnswered), 1.f);
}

float VexmoUserStatisticsClassic::GetAveragePerfectGames() const {
  return Share(numberOfPerfectGames, numberOfGamesPlayed);
}
float VexmoUserStatisticsClassic::GetWinsPercentage() const { return Share(numberOfGamesWon, numberOfGamesPlayed); }
float VexmoUserStatisticsClassic::GetTiesPercentage() const { return Share(numberOfGamesTied, numberOfGamesPlayed); }
float VexmoUserStatisticsClassic::GetLossesPercentage() const { return Share(numberOfGamesLost, numberOfGamesPlayed); }

std::vector<CategorySuccessRatio> VexmoUserStatisticsClassic::GetSortedCategoriesStatistics() const {
  std::vector<CategorySuccessRatio> sorted = playerCategoryStatistics.Items();
  // Sorts a copy, so the record's own order is kept; categories with equal ratios stay in that
  // order too.
  std::ranges::stable_sort(sorted, std::greater(), &CategorySuccessRatio::ratio);
  return sorted;
}

std::string VexmoUserStatisticsClassic::ToString() const {
  return fmt::format("<color=#ff9900>[UserStatistics]</color> lost:{0} played:{1} won:{2} users:{3}", numberOfGamesLost,
                     numberOfGamesPlayed, numberOfGamesWon, numberOfUsers);
}

}  // namespace vexmo::social
