#pragma once

#include <fstream>

#include "app/LocalServer.h"
#include "server/core/Chance.h"
#include "tools/kills/Books.h"
#include "tools/kills/Phone.h"

namespace vexmo::kills {

using Tally = std::map<std::string, int>;

// The game on one of the player's devices, in a process of its own that ends with this object.
class Device {
 public:
  Device(const Phone::Plan& plan, app::LocalServer& server);
  Device(const Device&) = delete;
  Device& operator=(const Device&) = delete;
  ~Device() { Kill(); }

  std::optional<Note> Hear() const { return ReceiveNote(_socket); }
  // From a moment or a report. It goes on at that time, if its clock is behind.
  void LetGo(int64_t time = 0, bool reportsAgain = false) const;
  void Wake(const Phone::Plan& plan) const { Phone::Wake(_socket, plan); }
  void Signal(int signal) const;
  void Kill();
  int AwaitEnd();  // returns its status

 private:
  pid_t _process = 0;
  int _socket = -1;
};

// One player, on a new device and a new server, through a number of kills, each followed by a look from a second
// device, which then sleeps with the game open or is switched off, and may have no connection meanwhile. All that the
// game tells goes into the books and into `notes.txt`.
class Career {
 public:
  Career(const std::filesystem::path& folder, uint64_t seed, Tally& tally);

  void Run(int kills);  // throws at the first fault

 private:
  void Live(Phone::Errand errand);
  // Brings the server's clock up to the game's, and starts the server where it is dead.
  Phone::Plan Prepare(Phone::Errand errand);
  void Hear(const Note& note);
  void Audit(const Note& report);
  void Enter(const Note& note, bool isBehind = false);
  bool Strike();  // true when the game has ended
  void Look(Phone::Errand errand);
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
  bool _isLookDue = false;
  bool _isInDoubt = false;     // whether the two agree
  std::optional<Note> _shown;  // by the second device, while the phone hasn't caught up with it
  bool _hasNews = false;       // for the phone
  int _tablets = 1;            // that the player has had
  bool _isTabletAway = false;  // without a connection
  std::vector<Note> _unsent;   // what was done on it since its last report
  std::optional<Device> _phone, _tablet;
};

}  // namespace vexmo::kills
