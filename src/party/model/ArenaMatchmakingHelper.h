#pragma once

#include <cstdint>
#include <string>

namespace vexmo::party {

// Brings players of like strength into the same rooms, by the final scores of their last parties.
class ArenaMatchmakingHelper {
 public:
  static constexpr const char* Delimiter = "-mm_";

  static int64_t GetEngagementLevel(int eventsToCount);  // the mean of those scores
  static int GetTierLevel();
  static std::string GetTier();  // empty for the lowest
  // For the end of the room's namespace. Empty for the lowest tier, and while matchmaking is off.
  static std::string GetArenaTierID();
};

}  // namespace vexmo::party
