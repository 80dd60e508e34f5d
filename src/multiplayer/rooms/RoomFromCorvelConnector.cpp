/*
 * Fills the fields of a room from the server's record once, at construction, and leaves only the
 * game state to be loaded on demand. The record is kept for that, since GameState parses from it
 * at the first read and again after Dispose.
 */
#include "multiplayer/rooms/RoomFromCorvelConnector.h"

#include "multiplayer/rooms/MultiplayerGameStateUtils.h"

namespace vexmo::multiplayer {

namespace {
std::vector<RoomParticipant> ToParticipants(const SingleOrArray<connector::MultiplayerRoomParticipant>& sent) {
  return {sent.Items().begin(), sent.Items().end()};
}
}  // namespace

RoomFromCorvelConnector::RoomFromCorvelConnector(std::shared_ptr<const connector::MultiplayerRoom> record)
    : _record(std::move(record)) {
  // Read through _record, because the parameter of nearly the same name has been moved from and is
  // empty by now. The record must not be null.
  Id = _record->id;
  Type = _record->type;
  Status = _record->roomStatus;
  Visibility = _record->visibility;
  LastUpdated = Utils::ToDateTime(_record->lastUpdatedInUtc);
  Created = Utils::ToDateTime(_record->createdInUtc);
  Participants = ToParticipants(_record->participants);
  ParticipantHistory = ToParticipants(_record->participantHistory);
  GameId = _record->gameId;
  GameType = _record->gameType;
  ChatThreadId = _record->chatThreadId;
  GameStateUpdatedTimestamp = _record->gameStateUpdatedTimestamp;
  LatestCommandInvocationTimestamp = _record->latestCommandInvocationTimestamp;
}

GameStatePtr RoomFromCorvelConnector::GameState() const {
  // When the load gives none, _state stays empty and the next call tries again.
  if (!_state) _state = MultiplayerGameStateUtils::LoadGameState(*_record);
  return _state;
}

}  // namespace vexmo::multiplayer
