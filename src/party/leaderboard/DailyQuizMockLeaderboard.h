#pragma once

#include "party/leaderboard/ILeaderboardParticipant.h"

namespace vexmo::party {

// Four made-up players, for a leaderboard that the player hasn't joined yet.
class DailyQuizMockLeaderboard {
 public:
  static party::LeaderboardParticipants CreateMockParticipants();
  static std::string GetNameForLocale(std::string_view locale, int index);
};

}  // namespace vexmo::party
