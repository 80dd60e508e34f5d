/*
 * Gathers a room's present and former players, fetches its state or throws, and compares two
 * rooms.
 */
#include "multiplayer/rooms/IRoom.h"

#include <algorithm>
#include <set>

namespace vexmo::multiplayer {

std::vector<RoomParticipant> IRoom::AllParticipants() const {
  std::set<int64_t> present;
  for (const auto& participant : Participants) present.insert(participant.UserId);
  std::vector<RoomParticipant> all = Participants;
  // Someone who left and came back is in both lists and is taken from the present one: 1, 2 with a
  // history of 2, 3 gives 1, 2, 3.
  for (const auto& former : ParticipantHistory)
    if (!present.contains(former.UserId)) all.push_back(former);
  return all;
}

const IMultiplayerGameState& IRoom::RequireGameState() const {
  // The local pointer ends with the return, so the reference holds only while the room or another
  // owner keeps the state.
  if (const GameStatePtr state = GameState()) return *state;
  throw std::runtime_error("the room " + Id + " has no game state");
}

bool RoomUtils::IsDeepEqual(const IRoom& a, const IRoom& b) {
  const auto compared = [](const IRoom& room) {
    return std::tie(room.Id, room.Type, room.Status, room.Visibility, room.GameId, room.GameType, room.Participants,
                    room.ParticipantHistory);
  };
  // States are compared by pointer, so equal texts parsed separately count as different.
  // GameState, which may throw, is asked last and only if the rest matches.
  return &a == &b || (compared(a) == compared(b) && a.GameState() == b.GameState());
}

DateTime Utils::ToDateTime(int64_t epochMilliseconds) {
  return DateTime::FromEpochMilliseconds(epochMilliseconds).ToLocal();
}

}  // namespace vexmo::multiplayer
