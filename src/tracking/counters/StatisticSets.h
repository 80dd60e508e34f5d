#pragma once

#include <array>
#include <optional>

#include "backend/statistics/StatisticClasses.h"

// The duel's counters on the server, as StatisticMethods reads and writes them.
namespace vexmo::tracking {

// A player's totals.
struct VexmoUserStats : backend::Stats {
  static constexpr int LastCategoryId = 22;

  backend::StatisticEntry WonGames, TiedGames, LostGames, GamesWithMaxScore, NumberOfGames;
  backend::StatisticEntry QuestionsAnswered, QuestionsAnsweredCorrect;
  // Category 1 comes first.
  std::array<backend::StatisticEntry, LastCategoryId> QuestionsAnsweredByCategory, QuestionsAnsweredCorrectByCategory;

  // "WonGames:default", "QuestionsAnswered:7"; none for a name that isn't read.
  const backend::StatisticEntry* GetEntryFromName(std::string_view name) const;

  static const backend::StatEntries<VexmoUserStats>& Statistics();
};

// Against one rival.
struct VexmoFriendStats : backend::Stats {
  backend::StatisticEntry FriendGamesWon, FriendGamesTied, FriendGamesLost;

  static backend::StatEntries<VexmoFriendStats> Statistics();
};

// The rating, read with the locale as suffix.
struct VexmoClassicRankStats : backend::Stats {
  backend::StatisticEntry ClassicRank;

  static backend::StatEntries<VexmoClassicRankStats> Statistics();
};

struct VexmoCategoryStatTransaction : backend::StatTransaction {
  backend::StatisticEntry QuestionsAnswered, QuestionsAnsweredCorrect;

  // Adds a duel's round of three questions to the totals, and to those of its category when that is known. A round that
  // two devices have played counts once.
  static void CommitRound(const std::string& round, int score, std::optional<int> categoryId);

  static backend::StatEntries<VexmoCategoryStatTransaction> Statistics();
};

}  // namespace vexmo::tracking
