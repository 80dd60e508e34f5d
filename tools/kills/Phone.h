#pragma once

#include "app/LocalServer.h"
#include "app/walk/Walk.h"
#include "server/core/Chance.h"
#include "tools/kills/Note.h"

namespace vexmo::kills {

// The whole game without a window, from one start to its kill, and somebody who plays it.
class Phone {
 public:
  struct Plan {
    bool isFirst = false;  // makes the account
    bool isLast = false;   // finishes the turn and has the books audited, with no kill
    uint64_t seed = 0;
    DateTime now;
    double serverLagsSeconds = 0;
    std::filesystem::path folder;
  };

  Phone(const Plan& plan, app::LocalServer& server, int socket);
  [[noreturn]] void Live();

  void Tell(Note note);
  // Before a tap that matters: the next few writes are where a kill can do harm.
  void Aim(double probability);
  // Until the game has nothing more to ask of the server.
  void Settle();
  void MoveOpponents();

  app::Walk walk;
  server::Chance chance;

 private:
  void Start();
  void Play();
  void OnMoment();
  void Report(bool isFinal);

  Plan _plan;
  app::LocalServer& _server;
  int _socket;
  bool _hasLostServer = false;
};

}  // namespace vexmo::kills
