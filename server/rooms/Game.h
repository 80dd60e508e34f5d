#pragma once

#include "server/rooms/Room.h"

namespace vexmo::server {

// The rules of one kind of room. The one who acts is `call.userId`; to refuse, throw a connector::ServerError.
class Game {
 public:
  virtual ~Game() = default;

  // A new room without seats, for these players.
  virtual Room Open(Call& call, const Parameters& parameters, const std::vector<int64_t>& players) = 0;
  // The room in which a matchmaker would seat the caller; none when it would open one.
  virtual std::optional<Room> FindMatch(Call& call, const Parameters& parameters) = 0;
  virtual Room OpenForMatch(Call& call, const Parameters& parameters) { return Open(call, parameters, {call.userId}); }
  // Of somebody who sits in the room or is invited to it.
  virtual void Apply(Call& call, Room& room, const Invocation& command) = 0;
  // After everything that a request did to seats and state. It refuses what was left half done.
  virtual void Settle(Call& call, Room& room) = 0;

  // Whoever is invited gets the room with each refresh, so it has to be a small one.
  virtual bool TakesInvitations() const { return true; }
  // Whether the others hear of a change at once. The player's own devices always do.
  virtual bool IsPushed() const { return true; }
};

}  // namespace vexmo::server
