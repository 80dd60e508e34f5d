/*
 * Reads, changes and joins the saved progress on a tiles board. The unlocked categories and their
 * best scores are two lists kept in step: Parse evens out their lengths, and BestScore and
 * SetBestScore rely on a position in one being valid in the other.
 */
#include "events/metas/tiles/TilesCustomPlayerState.h"

#include <numeric>

#include "events/framework/CustomJson.h"

namespace vexmo::events {

void ReadJson(const Json& json, TilesCustomPlayerState::Numbers& numbers) {
  SingleOrArray<int> read;
  FromJson(json, read);
  numbers.assign(read.Items().begin(), read.Items().end());
}

void WriteJson(Json& json, const TilesCustomPlayerState::Numbers& numbers) { json = ToJson<std::vector<int>>(numbers); }

TilesCustomPlayerState TilesCustomPlayerState::Parse(const std::string& text) {
  auto state = ParseCustom<TilesCustomPlayerState>(text).value_or(TilesCustomPlayerState());
  // Missing scores become 0 and surplus ones go: indices {2, 5} with scores {7} end up with scores
  // {7, 0}.
  state.CategoryHighscore.resize(state.CategoryIndices.size());
  return state;
}

int TilesCustomPlayerState::BestScore(int category) const {
  const auto found = std::ranges::find(CategoryIndices, category);
  return found == CategoryIndices.end() ? -1 : CategoryHighscore[found - CategoryIndices.begin()];
}

// Writes even a lower score over a higher one, so callers compare with BestScore first.
void TilesCustomPlayerState::SetBestScore(int category, int score) {
  const auto found = std::ranges::find(CategoryIndices, category);
  if (found != CategoryIndices.end()) {
    CategoryHighscore[found - CategoryIndices.begin()] = score;
  } else {
    CategoryIndices.push_back(category);
    CategoryHighscore.push_back(score);
  }
}

int TilesCustomPlayerState::GetFullScore() const {
  return std::accumulate(CategoryHighscore.begin(), CategoryHighscore.end(), 0);
}

void TilesCustomPlayerState::Join(const TilesCustomPlayerState& other) {
  // A category locked here counts as -1, so even a score of 0 from the other state unlocks it.
  for (const int category : other.CategoryIndices)
    if (const int score = other.BestScore(category); score > BestScore(category)) SetBestScore(category, score);
  for (const int category : other.PlayedCategoryIndices)
    if (std::ranges::count(PlayedCategoryIndices, category) == 0) PlayedCategoryIndices.push_back(category);
  SeenFullScore = std::max(SeenFullScore, other.SeenFullScore);
  HasForcedLeaderboard |= other.HasForcedLeaderboard;
  HasClaimedChest |= other.HasClaimedChest;
}

}  // namespace vexmo::events
