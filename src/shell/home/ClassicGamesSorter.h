#pragma once

#include "multiplayer/rooms/RefreshResult.h"
#include "shell/home/ClassicGames.h"

namespace vexmo::shell {

// Sorts rooms into the sections. A room never changes, so its history is read once however often the list is built.
class ClassicGamesSorter {
 public:
  ClassicGames Sort(const multiplayer::RefreshResultPtr& result, const Action<const std::string&>& onTap);

 private:
  struct Entry {
    GameList ClassicGames::*section = nullptr;  // none for a duel that isn't shown
    std::shared_ptr<duel::HomeViewGameData> game;
    DateTime lastDay;
  };
  using Entries = std::unordered_map<multiplayer::RoomPtr, Entry>;

  static Entry Read(const multiplayer::IRoom& room, const Action<const std::string&>& onTap);

  Entries _entries;
};

}  // namespace vexmo::shell
