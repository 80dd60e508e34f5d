#pragma once

#include "engine/data/Fields.h"

namespace vexmo::events {

// A category is named by its index on the board.
struct TilesCustomPlayerState {
  struct Numbers : std::vector<int> {
    using vector::vector;
    friend void ReadJson(const Json& json, Numbers& numbers);  // also a single number, or null
    friend void WriteJson(Json& json, const Numbers& numbers);
  };

  Numbers CategoryIndices;  // those that are unlocked, in that order
  Numbers PlayedCategoryIndices;
  Numbers CategoryHighscore;  // of the unlocked ones, in the same order
  int SeenFullScore = 0;
  bool HasForcedLeaderboard = false;
  bool HasClaimedChest = false;

  static TilesCustomPlayerState Parse(const std::string& text);  // a fresh one for what can't be read

  int UnlockedCount() const { return int(CategoryIndices.size()); }
  bool IsUnlocked(int category) const { return BestScore(category) >= 0; }
  int BestScore(int category) const;           // -1 while it is locked
  void SetBestScore(int category, int score);  // unlocks it
  int GetFullScore() const;
  void Join(const TilesCustomPlayerState& other);  // of the same player's other device

  static constexpr auto Fields() {
    using S = TilesCustomPlayerState;
    return FieldTable(
        Field("CategoryIndices", &S::CategoryIndices), Field("PlayedCategoryIndices", &S::PlayedCategoryIndices),
        Field("CategoryHighscore", &S::CategoryHighscore), Field("SeenFullScore", &S::SeenFullScore),
        Field("HasForcedLeaderboard", &S::HasForcedLeaderboard), Field("HasClaimedChest", &S::HasClaimedChest));
  }
};

}  // namespace vexmo::events
