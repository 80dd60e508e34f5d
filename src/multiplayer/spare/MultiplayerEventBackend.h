/*
 * Joins or peeks at event rooms through a matchmaker that the caller names. Each request carries
 * the event's id as a parameter; the joins add the number of participants, and one of them also
 * sends the player's first state along. The answer reaches the callback as a room's id or as a
 * typed room, depending on the method.
 */
#pragma once

#include "multiplayer/backends/MultiplayerEventRoom.h"
#include "multiplayer/backends/TypedRoomBackend.h"
#include "multiplayer/rules/GameTypes.h"

namespace vexmo::multiplayer {

// Events whose rooms a matchmaker of the caller's choice hands out.
template <class TPlayerState, class TRoomObject, class TBytePayload>
class MultiplayerEventBackend : public TypedRoomBackend<TRoomObject> {
  using Base = TypedRoomBackend<TRoomObject>;

 public:
  using Base::Base;
  using typename Base::Callback;

  // Compares with "event_multiplayer" only. Leagues have the type "leagues", so GetAllEvents
  // leaves them out, also when it is called on a LeagueBackend.
  bool IsEventBased(const IRoom& room) const { return room.GameType == GameType::MultiplayerEvent; }
  std::vector<std::shared_ptr<TRoomObject>> GetAllEvents() const {
    return this->GetRooms([this](const IRoom& room) { return IsEventBased(room); });
  }

  // The callback gets the room's id.
  void CustomJoinMultiplayerEvent(const std::string& matchmakerName, const std::string& eventId,
                                  int64_t maxParticipants, ResultCallback<std::string> callback = {},
                                  const ParameterList& parameters = {}) {
    // The caller's parameters are joined to those of the seat, so a matchmaker can be given more
    // than the id and the size. The callback is captured by value, as the answer may come after
    // this method has returned.
    this->_multiplayerMethods.StartMatchmaking(
        {{matchmakerName}, {{JoinParameters(Seat(eventId, maxParticipants), parameters)}}},
        [callback](const CorvelResult<MatchmakingResult>& answer) {
          // Takes just the id out of the match and makes no typed room, so a caller who needs one
          // has to get it by that id.
          callback(answer.Select([](const MatchmakingResult& match) { return match.RoomId; }));
        });
  }

  void CustomJoinMultiplayerEventAndUpdateState(const std::string& matchmakerName, const std::string& eventId,
                                                int64_t maxParticipants, const TPlayerState& playerState,
                                                Callback callback = {}) {
    // The state travels inside the matchmaking request, so no second request is needed after the
    // join. It is the same update command that a room sends later, with the state as JSON, but it
    // names no state that it was made from.
    const CommandBatch commands{{MultiplayerEventCommands::CreatePlayerUpdateCommand(playerState)}};
    this->_multiplayerMethods.StartMatchmaking({{matchmakerName}, {{Seat(eventId, maxParticipants), commands}}},
                                               this->WithMatchedRoom(std::move(callback)));
  }

  // Without joining; none when the event has no room.
  void CustomPeekMultiplayerEvent(const std::string& matchmakerName, const std::string& eventId,
                                  Callback callback = {}) {
    // Only the id is sent, without a number of participants, as nobody takes a seat.
    const ParameterList parameters{{"eventId", eventId}};
    this->_multiplayerMethods.PeekMatchmaking({{matchmakerName}, {{parameters}}},
                                              this->WithMatchedRoom(std::move(callback), true));
  }

 private:
  // Shared by both joins, so that they name the same parameters. The number becomes a text: event
  // "e" with 20 participants gives eventId "e" and maxParticipants "20".
  static ParameterList Seat(const std::string& eventId, int64_t maxParticipants) {
    return {{"eventId", eventId}, {"maxParticipants", std::to_string(maxParticipants)}};
  }
};

}  // namespace vexmo::multiplayer
