#pragma once

#include <filesystem>

#include "tools/kills/Note.h"
#include "walks/WalkStart.h"

namespace vexmo::server {
class Database;
struct GameState;
}  // namespace vexmo::server

namespace vexmo::kills {

// What a player has done over all the kills, held against the server's database. What a kill cut short may have
// happened once or not at all. Every method throws when it finds a fault.
class Books {
 public:
  explicit Books(std::filesystem::path database) : _database(std::move(database)) {}

  // False for what was known already. A device that is behind may offer it again.
  bool Enter(const Note& note, bool isBehind);
  // `isFinal`: no turn is half played.
  void Audit(const Amounts& shown, bool isFinal);
  // Only that the game shows what the server has, as long as a device has more to hand over.
  void AuditWallets(const Amounts& shown);
  int64_t LastRoundTime() const { return _lastRoundTime; }  // of those that an audit has found on the server

 private:
  struct Answer {
    int index = 0;
    bool isGiven = false;
  };
  struct Deed {
    enum State { Open, Paid, Done };  // what is paid but not recorded is offered again, and pays nothing then
    Amounts amounts;
    State state = Open;
  };

  // Returns the stars that the rounds have won, and finds the rerolls.
  int64_t AuditAnswers(server::Database& database, bool isFinal, Amounts& found);
  void AuditScore(const std::string& room, const server::GameState& state) const;
  void AuditDeeds(const Amounts& found);

  std::filesystem::path _database;
  std::map<std::string, Answer> _answers;
  std::map<std::string, Deed> _deeds;
  std::map<std::string, int> _scores;  // by room
  int64_t _lastRoundTime = walks::WalkStart().EpochMilliseconds();
};

}  // namespace vexmo::kills
