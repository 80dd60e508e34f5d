#pragma once

#include <fstream>

#include "app/LocalServer.h"
#include "server/core/Chance.h"
#include "tools/kills/Books.h"
#include "tools/kills/Phone.h"

namespace vexmo::kills {

using Tally = std::map<std::string, int>;

// One player, on a new device and a new server, through a number of kills. The game runs in a process of its own, and
// all that it tells goes into the books and into `notes.txt`.
class Career {
 public:
  Career(const std::filesystem::path& folder, uint64_t seed, Tally& tally);
  ~Career();

  void Run(int kills);  // throws at the first fault

 private:
  void Live(Phone::Plan plan);
  void StartGame(Phone::Plan plan);
  void Hear(const Note& note);
  bool Strike();  // true when the game has ended
  void LetTimePass();
  std::string ServerSettings() const;

  std::filesystem::path _folder;
  Tally& _tally;
  server::Chance _chance;
  Books _books;
  std::ofstream _notes;
  std::optional<app::LocalServer> _server;
  bool _isServerDead = false;
  int64_t _clockShift;    // of the server, in milliseconds
  int64_t _gameTime = 0;  // the last that it told
  int _killsLeft = 0;
  pid_t _game = 0;
  int _socket = -1;
};

}  // namespace vexmo::kills
