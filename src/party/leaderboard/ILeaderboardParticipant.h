#pragma once

#include "account/CosmeticsData.h"

namespace vexmo::party {

// Whoever stands on a leaderboard, of any mode.
class ILeaderboardParticipant {
 public:
  virtual ~ILeaderboardParticipant() = default;

  virtual int Score() const = 0;
  virtual int64_t UserId() const = 0;
  virtual std::string Username() const = 0;
  virtual bool IsLocalUser() const = 0;
  virtual account::CosmeticsData GetCosmeticsData() const = 0;
  virtual std::shared_ptr<const account::VexmoPublicUserState> PublicUserState() const = 0;  // or none
};
using LeaderboardParticipants = std::vector<std::shared_ptr<ILeaderboardParticipant>>;

}  // namespace vexmo::party
