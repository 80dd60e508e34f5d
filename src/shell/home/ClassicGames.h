#pragma once

#include <vector>

#include "duel/lists/HomeViewGameData.h"

namespace vexmo::shell {

using GameList = std::vector<std::shared_ptr<duel::HomeViewGameData>>;

// The player's duels by section, each in the order in which it is shown.
struct ClassicGames {
  GameList MyTurn, ReceivedInvites, SentInvites, TheirTurn, Completed;
  bool CanClear = false;  // a completed one has not been dismissed yet

  bool Any() const { return !IsSameAs({}); }
  bool IsSameAs(const ClassicGames& other) const;  // the same duels, none of which has changed
};

// From the opponent; none on a second card of theirs, nor where the two may not chat.
int UnreadMessagesOn(const duel::HomeViewGameData& game);

}  // namespace vexmo::shell
