#pragma once

#include "multiplayer/rooms/MutableRoom.h"

namespace vexmo::multiplayer {

// What a game's rules may change of a room besides its state.
class PredictionRoomAdapter {
 public:
  explicit PredictionRoomAdapter(MutableRoom& room) : _room(room) {}

  const std::string& GetRoomId() const { return _room.Id; }
  const std::string& GetRoomStatus() const { return _room.Status; }
  void SetRoomStatus(std::string status) { _room.Status = std::move(status); }

 private:
  MutableRoom& _room;
};

}  // namespace vexmo::multiplayer
