/*
 * Works out both totals, adding the last round to the local player's score when the room's current
 * round differs from the played one.
 */
#include "duel/view/ClassicGameStats.h"

#include "duel/room/ClassicRoomExtensions.h"

namespace vexmo::duel {

ClassicGameStats ClassicGameStats::Of(const multiplayer::IRoom& room, int playedRoundIndex) {
  const int uncounted = Duel::GetCurrentRoundIndex(room) != playedRoundIndex ? Duel::GetScoreForLastRound(room) : 0;
  return {Duel::GetLocalPlayerScore(room) + uncounted, Duel::GetOpponentScore(room)};
}

}  // namespace vexmo::duel
