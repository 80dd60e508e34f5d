#pragma once

#include "app/LocalServer.h"
#include "server/core/Chance.h"
#include "tools/kills/Note.h"
#include "walks/Walk.h"

namespace vexmo::kills {

class Deeds;

// The whole game without a window, from one start to its kill, and somebody who plays it.
class Phone {
 public:
  enum class Errand {
    Begin,   // makes the account, and plays
    Play,    // until the kill
    Finish,  // the turn, with no kill
    Look,    // on the player's second device
    Visit,   // the same, and sometimes do something there
    Leave,   // play there, and stay without a connection until the next errand
  };
  struct Plan {
    Errand errand = Errand::Play;
    uint64_t seed = 0;
    DateTime now;
    double serverLagsSeconds = 0;
    std::filesystem::path folder;
  };

  Phone(const Plan& plan, app::LocalServer& server, int socket);
  [[noreturn]] void Live();
  static void Wake(int socket, const Plan& plan);

  Note Tell(Note note);  // returns the answer, where it waits for one
  // Before a tap that matters: the next few writes are where a kill can do harm.
  void Aim(double probability);
  // Until the game has nothing more to ask of the server.
  void Settle();
  void MoveOpponents();
  // Where a round has all that it needs of the server.
  void MayLoseLine();
  bool IsSecond() const { return _plan.errand >= Errand::Look; }
  // It may spend what another device has spent already.
  bool IsBehind() const { return _plan.errand == Errand::Leave || !_hasCaughtUp; }

  walks::Walk walk;
  server::Chance chance;

 private:
  void Start();
  void Play();
  void PlayAsSecond();
  void PlayFromMemory(Deeds& deeds);
  void Sleep();
  void MeetServer();
  void OnMoment();
  void Refresh();
  void Report(bool isFinal = false);

  Plan _plan;
  app::LocalServer& _server;
  int _socket;
  bool _hasLostServer = false;
  bool _hasCaughtUp = true;
  bool _losesLine = false;
};

}  // namespace vexmo::kills
