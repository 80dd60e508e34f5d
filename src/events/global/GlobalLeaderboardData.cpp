/*
 * Builds all rows in the constructor: each participant gets a rank and perhaps a reward, then the
 * sub-headers are added. A forced position of 0 or more shows the board as it stood before the
 * local player's last game.
 */
#include "events/global/GlobalLeaderboardData.h"

#include "events/global/GlobalLeaderboardParticipant.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::events {

using party::PartyRewardBundle;

GlobalLeaderboardData::GlobalLeaderboardData(bool hasHeader, const party::LeaderboardParticipants& participants,
                                             const std::vector<PartyRewardBundle>& rewards, bool showRewardSubheaders,
                                             int forcedLocalUserPosition) {
  const auto own = std::ranges::find_if(participants, &party::ILeaderboardParticipant::IsLocalUser);
  for (const auto& each : Init(hasHeader, participants, forcedLocalUserPosition)) {
    const auto player = std::dynamic_pointer_cast<GlobalLeaderboardParticipant>(each);
    if (!player) continue;
    int rank = player->Position();
    if (forcedLocalUserPosition >= 0 && own != participants.end()) {  // as it was before the game
      // Say the player rose from 9 to 4. Their row shows 9 again, and the lower scores now at 5 to
      // 9 show 4 to 8. Position 10 and beyond did not move.
      if (player->IsLocalUser())
        rank = forcedLocalUserPosition;
      else if (rank <= forcedLocalUserPosition && player->Score() < (*own)->Score())
        --rank;  // it was the player's game that moved them down
    }
    const PartyRewardBundle* reward = PartyRewardBundle::ForPosition(rewards, rank);
    // With reward sub-headers, other players show a reward only in the top ranks, as the
    // sub-headers carry the rest. The own row needs a bundle that really covers its rank.
    const bool showsReward =
        player->IsLocalUser() ? reward && reward->Covers(rank) : !showRewardSubheaders || rank < TopEntriesWithReward;
    AddEntry(rank, player, showsReward ? reward : nullptr);
  }
  AddSubHeader(std::make_shared<party::LeaderboardInfoData>(Terms::global_leaderboard_top_header(), 0), 0);
  if (showRewardSubheaders)
    for (size_t index = TopEntriesWithReward; index < rewards.size(); ++index)
      AddSubHeader(std::make_shared<party::PartyLeaderboardRewardCellData>(rewards[index]), rewards[index].FromPos,
                   rewards[index].ToPos);
}

}  // namespace vexmo::events
