#pragma once

#include "walks/Walk.h"
#include "walks/random/Curiosity.h"
#include "walks/random/Diary.h"
#include "walks/random/Dice.h"

namespace vexmo::walks {

// The random player's fingers. Each call does one thing and lets a moment pass.
class Hand {
 public:
  Hand(Walk& walk, Dice& dice, Diary& diary) : _walk(walk), _dice(dice), _diary(diary) {}

  void DoAnything(const std::vector<Touchable>& touchables);
  // With the back key, and with what has been tried least on this way.
  void SeekWayOut(const std::vector<Touchable>& touchables, Curiosity& onThisWay);
  void Wait();

 private:
  bool IsBored();
  bool SetOutFromHome(const std::vector<Touchable>& touchables);
  void Fidget(const std::vector<Touchable>& touchables);
  bool PlayWell(const std::vector<Touchable>& touchables);
  void Use(const Touchable& touchable);
  void Tap(const std::string& what, Vector2 point);
  void TapTwo(const Touchable& first, const Touchable& second);
  void Drag(const std::string& what, Vector2 start);
  void Type();
  void PressBack();
  void Pause();

  Walk& _walk;
  Dice& _dice;
  Diary& _diary;
  Curiosity _curiosity;
  std::map<std::string, int> _stepsInView;
  bool _isKeen = true;  // stays with a game and plays to win; else hasty and erratic
};

}  // namespace vexmo::walks
