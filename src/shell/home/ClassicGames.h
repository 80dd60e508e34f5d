#pragma once

#include <vector>

#include "duel/lists/HomeViewGameData.h"

namespace vexmo::shell {

using GameList = std::vector<std::shared_ptr<duel::HomeViewGameData>>;

// The player's duels by section, each in the order in which it is shown.
struct ClassicGames {
  GameList MyTurn, ReceivedInvites, SentInvites, TheirTurn, Completed;

  bool Any() const { return !IsSameAs({}); }
  bool IsSameAs(const ClassicGames& other) const;  // the same duels, none of which has changed
};

}  // namespace vexmo::shell
