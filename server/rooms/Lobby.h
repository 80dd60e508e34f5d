#pragma once

#include "server/rooms/Game.h"

namespace vexmo::server {

using Commands = std::vector<Invocation>;

// What a player, `call.userId`, can do with rooms, whether a person or a synthesised one. Each answers the room as it
// is then. Doing something a second time changes nothing.
class Lobby {
 public:
  using Listener = std::function<void(Call&, const Room&)>;

  explicit Lobby(Handlers& handlers);

  // Either template may be empty, where rooms come about in the other way alone.
  void Offer(Game& game, const std::vector<std::string>& gameTypes, const std::string& roomTemplate,
             const std::string& matchmakerTemplate);
  void OnChange(Listener listener) { _listeners.push_back(std::move(listener)); }

  Room Create(Call& call, const std::string& roomTemplate, const Parameters& parameters,
              const std::vector<int64_t>& invitees, const Commands& commands);
  Room Match(Call& call, const std::string& matchmakerTemplate, const Parameters& parameters, const Commands& commands);
  std::optional<Room> Peek(Call& call, const std::string& matchmakerTemplate, const Parameters& parameters);
  Room Invite(Call& call, const std::string& roomId, const std::vector<int64_t>& invitees, const Commands& commands);
  Room Join(Call& call, const std::string& roomId, const Commands& commands);
  Room Decline(Call& call, const std::string& roomId, const Commands& commands);
  Room Leave(Call& call, const std::string& roomId, const Commands& commands);  // refused once others play there
  Room Invoke(Call& call, const std::string& roomId, const Commands& commands);
  Room Depart(Call& call, Room room, const Commands& commands);  // a running game is lost
  void EndInvitationsBetween(Call& call, int64_t other);

  // Seats the caller in a room that was found for them.
  Room Enter(Call& call, Room room, const Commands& commands);
  // Stores a room that was changed and tells those whom it concerns.
  void Commit(Call& call, Room& room);

 private:
  void AddInvitees(Call& call, Room& room, const std::vector<int64_t>& invitees);
  void Apply(Call& call, Room& room, const Commands& commands);

  std::map<std::string, Game*> _byGameType, _byRoomTemplate, _byMatchmaker;
  std::vector<Listener> _listeners;
  std::chrono::days _finishedRoomsStay;
};

}  // namespace vexmo::server
