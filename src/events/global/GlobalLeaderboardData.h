#pragma once

#include "party/leaderboard/PartyEventLeaderboardData.h"

namespace vexmo::events {

// The rows of a global leaderboard. Their numbers are the server's ranks, and the own row always shows its reward.
class GlobalLeaderboardData : public party::PartyEventLeaderboardData {
 public:
  GlobalLeaderboardData(bool hasHeader, const party::LeaderboardParticipants& participants,
                        const std::vector<party::PartyRewardBundle>& rewards, bool showRewardSubheaders,
                        int forcedLocalUserPosition);
};

}  // namespace vexmo::events
