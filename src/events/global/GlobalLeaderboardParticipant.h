/*
 * Wraps one server entry as a participant, keeping its own copy and parsing the public state only
 * when asked.
 */
#pragma once

#include "backend/statistics/LeaderboardView.h"
#include "party/leaderboard/ILeaderboardParticipant.h"

namespace vexmo::events {

// A row of the server's leaderboard.
class GlobalLeaderboardParticipant : public party::ILeaderboardParticipant {
 public:
  explicit GlobalLeaderboardParticipant(backend::LeaderboardEntry entry) : _entry(std::move(entry)) {}

  // Counts from 0, so rank 1 gives 0. GetParticipants leaves out rank -1, which would give -2
  // here.
  int Position() const { return int(_entry.Rank - 1); }
  int Score() const override { return _entry.Value; }
  int64_t UserId() const override;
  std::string Username() const override;
  bool IsLocalUser() const override;
  account::CosmeticsData GetCosmeticsData() const override;
  std::shared_ptr<const account::VexmoPublicUserState> PublicUserState() const override;

 private:
  backend::LeaderboardEntry _entry;
  // Mutable because the const PublicUserState fills it.
  mutable std::shared_ptr<const account::VexmoPublicUserState> _publicUserState;
};

}  // namespace vexmo::events
