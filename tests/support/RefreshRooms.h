#pragma once

#include "multiplayer/game/RefreshService.h"
#include "tests/support/Await.h"

namespace vexmo::support {

// The rooms as they are now. A push may have begun a refresh at any moment, and a second one would be refused.
template <class Game>
multiplayer::RefreshResultPtr RefreshRooms(Game& game) {
  auto& rooms = multiplayer::RefreshService::Instance();
  game.RunUntil([&] { return !rooms.IsRefreshing(); });
  return Await(game, rooms.Refresh(true));
}

}  // namespace vexmo::support
