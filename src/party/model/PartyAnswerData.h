#pragma once

namespace vexmo::party {

struct PartyAnswerData {
  int score = 0;
  int answerIndex = 0;  // 0 is the correct one, 1 to 3 the wrong ones, 9 the time-out
  bool correct = false;
  float timerNormVal = 0;  // the share of the time that was left
};

}  // namespace vexmo::party
