#pragma once

#include <memory>
#include <optional>
#include <string>

#include "multiplayer/client/MultiplayerMethods.h"

namespace vexmo::multiplayer {

enum class EventStatus { Ongoing = 0, Ended = 1, Finished = 2 };

// What the room of an event is, whatever records its game keeps in it. A view holds the room as it last saw it, and
// moves on only with its own commands or `TakeCurrent`. It lives in a std::shared_ptr.
class EventRoomView : public std::enable_shared_from_this<EventRoomView> {
 public:
  EventRoomView(MultiplayerMethods& multiplayerMethods, RoomPtr room);
  virtual ~EventRoomView() = default;

  const std::string& GetRoomId() const { return _roomId; }
  RoomPtr GetRoom() const { return _room; }
  EventStatus GetStatus() const;
  std::optional<std::string> GetEventId() const;

  // Local times.
  DateTime GetStartedAtTime() const;
  DateTime GetEndTime() const;
  DateTime GetFinishTime() const;

  void TakeCurrent();  // the room as the latest refresh and what the player has done since have it

  bool Equals(const EventRoomView& other) const;  // of one class and one room
  size_t GetHashCode() const { return std::hash<std::string>()(_roomId); }

 protected:
  std::string OwnState() const;  // in base64; empty without one
  void SendCommand(CommonEngineCommandRequest command, MultiplayerMethods::RoomCallback callback, bool takeAnswer);
  void LeaveRoom(MultiplayerMethods::RoomCallback callback);

  Ref<MultiplayerMethods> _multiplayerMethods;
  RoomPtr _room;

 private:
  MultiplayerMethods::RoomCallback OnAnswer(MultiplayerMethods::RoomCallback callback, bool takeAnswer);

  std::string _roomId;
};

}  // namespace vexmo::multiplayer
