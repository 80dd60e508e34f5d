/*
 * Holds a player's duel counts together with the values worked out from them. The counts are plain
 * public numbers that start at 0 and can be filled from a response or by
 * VexmoStatisticsMethodsV2::ToRecord, which leaves some at 0. The methods only read them, so they
 * may be called at any time and reflect whatever has been filled in so far.
 */
#pragma once

#include "account/VexmoUser.h"

namespace vexmo::social {

// One category's entry in a player's record. ToRecord creates it only for categories with at least
// one answer.
struct CategorySuccessRatio {
  int64_t categoryId = 0;
  std::string categoryName;  // in the player's language
  double ratio = 0;          // of right answers, from 0 to 1

  // The ratio as a whole number for display, at most 100.
  int GetRatioPercent() const;
  std::string ToString() const;

  static constexpr auto Fields() {
    using R = CategorySuccessRatio;
    return FieldTable(Field("categoryId", &R::categoryId), Field("categoryName", &R::categoryName),
                      Field("ratio", &R::ratio));
  }
};

// What a player has achieved in duels.
struct VexmoUserStatisticsClassic : connector::Response {
  // The divisor of the win, tie, loss and perfect game shares. Code that fills a record by hand
  // must set it along with the other counts, or those shares come out as 0.
  int numberOfGamesPlayed = 0;
  int numberOfGamesWon = 0;
  int numberOfGamesLost = 0;
  int numberOfGamesTied = 0;
  int numberOfPerfectGames = 0;
  int numberOfQuestionsAnswered = 0;
  int numberOfQuestionsCorrect = 0;
  int numberOfUsers = 0;  // in the ranking that `rank` refers to
  // ToRecord sets neither this nor the rating, so 0 can simply mean that it wasn't asked for.
  int rank = 0;
  int rating = 0;
  SingleOrArray<CategorySuccessRatio> playerCategoryStatistics = std::vector<CategorySuccessRatio>();
  std::optional<account::PublicUserState> publicUserState;

  float GetAverageScore() const;  // of a duel's 18 questions
  // Fractions, whatever their names say.
  float GetAnswerSuccessRatio() const;
  // The share of games that were perfect, from 0 to 1, not a number of games.
  float GetAveragePerfectGames() const;
  float GetWinsPercentage() const;
  float GetTiesPercentage() const;
  float GetLossesPercentage() const;

  // Counts the entries in the list, so it is right only when categories without answers are left
  // out, as ToRecord does.
  int GetPlayedCategoriesAmount() const { return static_cast<int>(playerCategoryStatistics.Items().size()); }
  std::vector<CategorySuccessRatio> GetSortedCategoriesStatistics() const;  // the best first
  std::string ToString() const;

  static constexpr auto Fields() {
    using S = VexmoUserStatisticsClassic;
    // Each member is tied to a name written as text; renaming the member leaves that name as it
    // was.
    return ExtendFields<Response>(
        Field("numberOfGamesPlayed", &S::numberOfGamesPlayed), Field("numberOfGamesWon", &S::numberOfGamesWon),
        Field("numberOfGamesLost", &S::numberOfGamesLost), Field("numberOfGamesTied", &S::numberOfGamesTied),
        Field("numberOfPerfectGames", &S::numberOfPerfectGames),
        Field("numberOfQuestionsAnswered", &S::numberOfQuestionsAnswered),
        Field("numberOfQuestionsCorrect", &S::numberOfQuestionsCorrect), Field("numberOfUsers", &S::numberOfUsers),
        Field("rank", &S::rank), Field("rating", &S::rating),
        Field("playerCategoryStatistics", &S::playerCategoryStatistics), Field("publicUserState", &S::publicUserState));
  }
};

}  // namespace vexmo::social
