#pragma once

#include "server/opponents/Cast.h"
#include "server/opponents/DuelMoves.h"
#include "server/rooms/duel/DuelGame.h"

namespace vexmo::server {

// The cast in duels: they take the seat that no person wants, accept invitations, move, and now and then invite.
class DuelOpponents {
 public:
  explicit DuelOpponents(Handlers& handlers);

  // A room of theirs for this player, with its first round played.
  Room Wait(Call& call, const CastMember& member, int64_t player, const Parameters& parameters);

 private:
  struct Pause {
    std::chrono::seconds least, most;
  };

  void Plan(Call& call, const Room& room);
  void Step(Call& call, const std::string& roomId);
  void PlanInvitation(Call& call, const Room& room);
  void Invite(Call& call, const std::string& userId);
  std::optional<Room> StandIn(Call& call, const Parameters& parameters);
  Room Play(Call& call, const CastMember& member, const Room& room);

  Lobby& _lobby;
  DuelGame& _game;
  DuelMoves _moves;
  Pause _arrival, _move, _firstMove, _invitation;
};

}  // namespace vexmo::server
