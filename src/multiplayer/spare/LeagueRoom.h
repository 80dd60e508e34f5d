/*
 * Adds a ranking and a score report to an event's room. Scores are read from the participants'
 * generic states, where an update's total ends up, while their game states aren't needed for the
 * ranking.
 */
#pragma once

#include <algorithm>

#include "multiplayer/backends/MultiplayerEventRoom.h"
#include "multiplayer/spare/LeagueRules.h"

namespace vexmo::multiplayer {

template <class TPlayerState, class TSelf, class TBytePayload>
class LeagueRoom : public MultiplayerEventRoom<TPlayerState, TSelf, TBytePayload> {
  using Base = MultiplayerEventRoom<TPlayerState, TSelf, TBytePayload>;

 public:
  using Base::Base;

  // Of those who have reported one.
  std::vector<LeagueLeaderboardEntry> GetAllPlayerScoresInLeagueDescendingScore() const {
    std::vector<LeagueLeaderboardEntry> entries;
    for (const CommonParticipantState& each :
         this->_room->RequireGameState().ParticipantStates().GetAllParticipantState())
      if (!each.GenericState.Empty())
        entries.push_back({each.UserId, each.GenericState.GetPayload<LeagueScoreReport>().Score});
    // Stable, so players with equal scores keep the order in which the state lists them: scores
    // 10, 30 and 10 of players 1, 2 and 3 give the order 2, 1, 3.
    std::ranges::stable_sort(entries, std::greater(), &LeagueLeaderboardEntry::Score);
    return entries;
  }

  void UpdateMyLeagueScore(const LeagueScoreUpdate& scoreUpdate, const TPlayerState& playerState,
                           typename Base::Callback callback = {}, bool updateRoomWithResult = true) {
    // Score and state go in one command, the score as its generic payload, so neither can arrive
    // without the other.
    this->SendCommand(LeagueCommands::UpdateLeagueWithScore(scoreUpdate, playerState),
                      this->WithSelf(std::move(callback)), updateRoomWithResult);
  }
};

}  // namespace vexmo::multiplayer
