#pragma once

#include <algorithm>

#include "party/leaderboard/ILeaderboardParticipant.h"

namespace vexmo::party {

// Ranks the players of any mode. A place, counted from 0, is the number of players with a higher score: equal scores
// share one, and among them the local player's row comes first.
struct Standings {
  template <class Player>
  using Players = std::vector<std::shared_ptr<Player>>;

  template <class Player>
  static Players<Player> Sorted(Players<Player> players) {
    std::ranges::stable_sort(players, std::greater(),
                             [](const auto& each) { return std::pair(each->Score(), each->IsLocalUser()); });
    return players;
  }

  // The local player's with this score.
  template <class Player>
  static int PlaceOf(const Players<Player>& players, int score) {
    return int(std::ranges::count_if(players,
                                     [=](const auto& each) { return !each->IsLocalUser() && each->Score() > score; }));
  }

  // Behind everybody for one who isn't listed.
  template <class Player>
  static int OwnPlace(const Players<Player>& players) {
    const auto own = std::ranges::find_if(players, [](const auto& each) { return each->IsLocalUser(); });
    return own == players.end() ? int(players.size()) : PlaceOf(players, (*own)->Score());
  }
};

}  // namespace vexmo::party
