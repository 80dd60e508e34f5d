/*
 * Turns the mean of the latest party scores into a tier, and the tier into a suffix for the room's
 * namespace.
 */
#include "party/model/ArenaMatchmakingHelper.h"

#include <numeric>

#include "account/LocalPlayer.h"
#include "economy/GameBalanceConfig.h"

namespace vexmo::party {

using economy::GameBalanceConfig;

int64_t ArenaMatchmakingHelper::GetEngagementLevel(int eventsToCount) {
  const auto& scores = account::PrivateState().UserDataState().arenaEventScores;
  const int count = std::min(eventsToCount, int(scores.size()));
  // Averages the last entries in whole numbers: 20 and 31 give 25. Without scores it is 0.
  return count <= 0 ? 0 : std::accumulate(scores.end() - count, scores.end(), int64_t(0)) / count;
}

int ArenaMatchmakingHelper::GetTierLevel() {
  const auto config = GameBalanceConfig::Get();
  const int64_t engagement = GetEngagementLevel(config.ArenaMatchmakingEventsToCount);
  // Goes from the top down, so the highest threshold reached wins: with levels 0, 100, 300 a mean
  // of 150 is tier 1.
  for (int tier = int(config.ArenaMatchmakingLevels.size()) - 1; tier > 0; --tier)
    if (engagement >= config.ArenaMatchmakingLevels[tier]) return tier;
  return 0;
}

std::string ArenaMatchmakingHelper::GetTier() {
  const int tier = GetTierLevel();
  return tier > 0 ? Delimiter + std::to_string(tier) : "";
}

std::string ArenaMatchmakingHelper::GetArenaTierID() {
  return GameBalanceConfig::Get().ArenaMatchmaking ? GetTier() : "";
}

}  // namespace vexmo::party
