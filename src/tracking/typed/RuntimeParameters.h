#pragma once

#include <optional>
#include <string>

#include "engine/core/DateTime.h"
#include "engine/core/Function.h"

namespace vexmo::tracking {

// What events say about the game that is being played. An empty text is none. The functions are asked at every event,
// so bind them to their owner; those for a text only where the text itself is empty.
struct RuntimeParameters {
  std::string GameId;
  std::string RoomId;
  std::string GameModeTier1;  // "Classic", "Solo", "Arena"
  std::string GameModeTier2;
  std::string OpponentType;
  std::string OpponentUserId;
  bool IsFriend = false;
  int TotalRounds = 0;
  std::string StartReason;
  Function<std::string()> GetRoundId;
  Function<std::string()> GetGameModeTier2;
  Function<std::string()> GetHappeningTier1Id;
  Function<std::string()> GetHappeningTier2Id;
  std::string HappeningTypeTier1;
  std::string HappeningTypeTier2;
  std::string HappeningTier1Id;
  std::string HappeningTier2Id;
  std::optional<DateTime> StartTime;
  std::optional<DateTime> EndTime;
  Function<int()> GetLeaderboardPosition;
  Function<int()> GetMergeFillRate;
};

using IRuntimeParameters = const RuntimeParameters;

}  // namespace vexmo::tracking
