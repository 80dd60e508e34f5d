#pragma once

#include <vector>

#include "party/model/PartyAnswerData.h"

namespace vexmo::party {

class PartyScoreHelper {
 public:
  static int GetScoreForNormalizedValue(float timeLeft, int maxTimerScore);
  static float GetTimerNormForScore(int score, int maxTimerScore);

  // A round that comes close to what a player of this skill usually scores.
  static std::vector<PartyAnswerData> CreateOpponentGameWithSkill(int questionCount, float correctRatio,
                                                                  float timerRatio, int maxTimerScore);
  // Throws std::invalid_argument when the numbers can't hold the total.
  static std::vector<int> GetRandomNumbersWithTotal(int desiredTotal, int count, int upperBound);
};

}  // namespace vexmo::party
