/*
 * Lets a player join a scheduled event by matchmaking and hands out the rooms of such events as
 * objects of a game's own class. The list comes from the current refresh result through the
 * caller's filter, and joining sends one matchmaking request whose answer becomes a typed room.
 */
#pragma once

#include "multiplayer/backends/MultiplayerEventRoom.h"
#include "multiplayer/backends/TypedRoomBackend.h"
#include "multiplayer/rules/GameTypes.h"

namespace vexmo::multiplayer {

template <class TPlayerState, class TSelf, class TBytePayload>
using HappeningsRoom = MultiplayerEventRoom<TPlayerState, TSelf, TBytePayload>;

template <class TPlayerState>
using HappeningsParticipant = MultiplayerEventParticipant<TPlayerState>;

// The rooms of the server's scheduled events. Players of one instance and one namespace share a room.
template <class TPlayerState, class TRoomObject, class TBytePayload>
class HappeningsBackend : public TypedRoomBackend<TRoomObject> {
  using Base = TypedRoomBackend<TRoomObject>;

 public:
  using Base::Base;

  std::vector<std::shared_ptr<TRoomObject>> getAllConnectedHappeningRooms(
      const std::function<bool(const IRoom&)>& filter) const {
    // The base depends on a template parameter, so without `this->` the name wouldn't be looked up
    // there.
    return this->GetRooms(filter);
  }

  // Throws at a parameter that stands twice.
  void JoinHappening(const std::string& happeningInstanceId, const std::string& languageCode,
                     const std::string& happeningNamespace, const ParameterList& parameters = {},
                     typename Base::Callback callback = {}) {
    const ParameterList own{
        {"happeningsInstanceId", happeningInstanceId}, {"namespace", happeningNamespace}, {"locale", languageCode}};
    // This is no peek: an answer that names no room, or one it doesn't hold, reaches the callback
    // as an error.
    this->_multiplayerMethods.StartMatchmaking(
        {{"happenings_matchmaker_template"}, {{JoinParameters(own, parameters)}}},
        this->WithMatchedRoom(std::move(callback)));
  }
};

}  // namespace vexmo::multiplayer
