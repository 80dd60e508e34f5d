/*
 * Builds the row of one player and answers questions about score and look from the participant it
 * shares, so these follow that object instead of being stored here.
 */
#include "party/leaderboard/LeaderboardData.h"

#include "account/VexmoUserExtensions.h"
#include "engine/core/Culture.h"

namespace vexmo::party {

PartyLeaderboardEntryCellData::PartyLeaderboardEntryCellData(int position,
                                                             std::shared_ptr<ILeaderboardParticipant> user,
                                                             const PartyRewardBundle* reward)
    : _position(position), _user(std::move(user)) {
  // The bundle is copied, so the row doesn't need the caller's list of rewards to live on; null
  // leaves it without a reward.
  if (reward) _reward = *reward;
}

std::string PartyLeaderboardEntryCellData::Score() const { return Culture::Grouped(_user->Score()); }

account::CosmeticsData PartyLeaderboardEntryCellData::GetCosmeticsData() const {
  // The room's copy of the own avatar may be older than the account's.
  return IsLocalPlayer() ? account::VexmoUserExtensions::GetLocalUser().GetCosmeticsData() : _user->GetCosmeticsData();
}

}  // namespace vexmo::party
