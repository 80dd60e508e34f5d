#pragma once

#include "walks/random/Hand.h"
#include "walks/random/Surroundings.h"
#include "walks/random/ViewsMet.h"

namespace vexmo::walks {

// A player who does anything, and whom the game must stand. It fails on an error in the log, on an overlay that stays,
// and when it finds no way home.
class RandomPlayer {
 public:
  RandomPlayer(Walk& walk, uint64_t seed);

  void Play(int steps);       // and on to the home page
  void RefuseErrors() const;  // throws when the game has logged any
  const ViewsMet& Views() const { return _views; }

 private:
  void BeginStep();
  void WaitOutOverlay();
  void GoHome();
  bool IsAtHome() const;
  bool IsLockedOut() const;
  bool IsExpected(std::string_view error) const;
  void TellErrors();

  Walk& _walk;
  Dice _dice;
  Diary _diary;
  Hand _hand{_walk, _dice, _diary};
  Surroundings _surroundings{_walk, _dice, _diary};
  ViewsMet _views;
  std::vector<Touchable> _touchables;
  std::set<std::string> _errors;
};

}  // namespace vexmo::walks
