#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "multiplayer/client/MultiplayerMethods.h"

namespace vexmo::multiplayer {

// Finds the player's rooms and hands them out as views of a game's own class, each one newly made.
template <class TRoomObject>
class TypedRoomBackend {
 public:
  using RoomObject = std::shared_ptr<TRoomObject>;
  using Callback = ResultCallback<RoomObject>;

  explicit TypedRoomBackend(MultiplayerMethods& multiplayerMethods) : _multiplayerMethods(multiplayerMethods) {}
  virtual ~TypedRoomBackend() = default;

  RoomObject GetRoom(const std::string& roomId) const {
    const RoomPtr room = _multiplayerMethods.CurrentRefreshResult()->GetRoom(roomId);
    return room ? CreateRoom(room) : nullptr;
  }
  RoomObject CreateRoom(RoomPtr room) const {
    return std::make_shared<TRoomObject>(_multiplayerMethods, std::move(room));
  }

 protected:
  std::vector<RoomObject> GetRooms(const std::function<bool(const IRoom&)>& filter) const {
    std::vector<RoomObject> found;
    const RefreshResultPtr current = _multiplayerMethods.CurrentRefreshResult();
    for (const RoomPtr& room : current->Rooms)
      if (filter(*room)) found.push_back(CreateRoom(room));
    return found;
  }

  // Gives the callback the room that a matchmaking names. Only a peek may name none.
  ResultCallback<MatchmakingResult> WithMatchedRoom(Callback callback, bool isPeek = false) const {
    return [&client = _multiplayerMethods, callback, isPeek](const CorvelResult<MatchmakingResult>& answer) {
      callback(answer.Select([&](const MatchmakingResult& match) {
        return isPeek && match.RoomId.empty() ? nullptr : std::make_shared<TRoomObject>(client, match.GetMatchedRoom());
      }));
    };
  }

  MultiplayerMethods& _multiplayerMethods;
};

}  // namespace vexmo::multiplayer
