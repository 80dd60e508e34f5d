#pragma once

#include "multiplayer/rooms/RoomParticipant.h"
#include "party/leaderboard/ILeaderboardParticipant.h"

namespace vexmo::party {

// A player of a room as a leaderboard shows one. Each mode adds its state, with the score.
class RoomLeaderboardParticipant : public ILeaderboardParticipant {
 public:
  multiplayer::RoomParticipant RoomParticipant;

  int64_t UserId() const override { return RoomParticipant.UserId; }
  std::string Username() const override;
  bool IsLocalUser() const override;
  std::string AvatarCode() const;
  account::CosmeticsData GetCosmeticsData() const override { return {AvatarCode(), PublicUserState()}; }
  std::shared_ptr<const account::VexmoPublicUserState> PublicUserState() const override;

 private:
  mutable std::shared_ptr<const account::VexmoPublicUserState> _publicUserState;
};

}  // namespace vexmo::party
