#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "multiplayer/rooms/RefreshResult.h"
#include "shell/home/HomeViewGameData.h"

namespace vexmo::shell {

using GameList = std::vector<std::shared_ptr<HomeViewGameData>>;

// The player's duels by section, each in the order in which it is shown.
struct ClassicGames {
  GameList MyTurn, ReceivedInvites, SentInvites, TheirTurn, Completed;

  bool Any() const { return !HasSameCounts({}); }
  bool HasSameCounts(const ClassicGames& other) const;
};

// Sorts rooms into the sections. A room never changes, so its history is read once however often the list is built.
class ClassicGamesSorter {
 public:
  ClassicGames Sort(const multiplayer::RefreshResultPtr& result, const Action<const std::string&>& onTap);

 private:
  struct Entry {
    GameList ClassicGames::*section = nullptr;  // none for a duel that isn't shown
    std::shared_ptr<HomeViewGameData> game;
    DateTime lastDay;
  };
  using Entries = std::unordered_map<multiplayer::RoomPtr, Entry>;

  static Entry Read(const multiplayer::IRoom& room, const Action<const std::string&>& onTap);

  Entries _entries;
};

}  // namespace vexmo::shell
