#pragma once

#include "server/rooms/Lobby.h"
#include "server/rooms/duel/Duel.h"

namespace vexmo::server {

// Whether the one who plays knows a question that so many percent of all players know.
using Knowledge = std::function<bool(int percentCorrect)>;

// What a player of the server's does as `call.userId`, with the commands that the game would send.
class DuelMoves {
 public:
  explicit DuelMoves(Handlers& handlers) : _lobby(handlers.Shared<Lobby>()) {}

  static Parameters ParametersFor(Call& call, int64_t player);  // in the player's language

  Room Invite(Call& call, int64_t invitee, const Parameters& parameters) const;
  // A whole turn: joins when invited, answers the open round and opens the next one.
  Room Play(Call& call, const Room& room, const Knowledge& knows) const;

 private:
  Lobby& _lobby;
};

}  // namespace vexmo::server
