#pragma once

namespace vexmo::party {

struct PartyAnswerData {
  static constexpr int TimedOut = 9;

  int score = 0;
  int answerIndex = 0;  // 0 is the correct one, 1 to 3 the wrong ones
  bool correct = false;
  float timerNormVal = 0;  // the share of the time that was left
};

}  // namespace vexmo::party
