#pragma once

#include "walks/Walk.h"
#include "walks/random/Diary.h"
#include "walks/random/Dice.h"

namespace vexmo::walks {

// What befalls the random player: time jumps, the server comes and goes, the game restarts, other people act.
class Surroundings {
 public:
  Surroundings(Walk& walk, Dice& dice, Diary& diary) : _walk(walk), _dice(dice), _diary(diary) {}

  // Before every step. The server's clock follows the walk's, so that its players move when they would.
  void KeepUp();
  void PerhapsChange();
  void Restart();
  void BringServerBack();

  bool IsServerAway() const { return _serverReturns.has_value(); }
  // Requests may still fail for a while after its return.
  bool WasServerAwayLately() const;
  bool DidDaysPassLately() const;  // the screen may still show duels that the server has cleared away

 private:
  void Do(const std::string& step);
  void SetServerClock();
  void JumpInTime();
  void OpenLink();
  void RunLowOfMemory();
  void SendServerAway();
  void LetSomebodyAct();
  void BringDuelToLastRound(const std::string& who, const std::string& me);
  bool TrySteering(const std::vector<std::string>& words);
  void GiveLuck();

  Walk& _walk;
  Dice& _dice;
  Diary& _diary;
  std::optional<int> _serverReturns;  // at this step
  std::optional<int> _serverReturned, _daysPassed;
  double _serverClockSet = -1e9;
};

}  // namespace vexmo::walks
