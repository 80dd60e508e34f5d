#pragma once

#include "server/rooms/Lobby.h"
#include "server/rooms/duel/DuelDealer.h"

namespace vexmo::server {

// The rules of the duel. Of a command only what was checked goes into the history, and one that the same player has
// given before is passed over: a second answer to a round would break the client's count of rounds for good.
class DuelGame : public Game {
 public:
  explicit DuelGame(Handlers& handlers);

  Room Open(Call& call, const Parameters& parameters, const std::vector<int64_t>& players) override;
  std::optional<Room> FindMatch(Call& call, const Parameters& parameters) override;
  Room OpenForMatch(Call& call, const Parameters& parameters) override;
  void Apply(Call& call, Room& room, const Invocation& command) override;
  void Settle(Call& call, Room& room) override;

  // Asked for a room when none waits, before the caller is given a new one.
  std::function<std::optional<Room>(Call&, const Parameters&)> FindStandIn;

 private:
  void Join(Call& call, Room& room, const Duel& duel);
  void Reroll(Call& call, Room& room, const Duel& duel);
  void TimeOut(Call& call, const std::string& roomId);

  Lobby& _lobby;
  DuelDealer _dealer;
  std::chrono::milliseconds _timeToMove;
  int _mostUnmatched;
};

}  // namespace vexmo::server
