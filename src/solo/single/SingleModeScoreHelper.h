#pragma once

#include "solo/single/SingleModeGamePlayerData.h"

namespace vexmo::solo {

// Makes up a boss's answers.
class SingleModeScoreHelper {
 public:
  static int GetScoreForNormalizedValue(float share, int maxScore);
  // A ratio that is left at 0 is drawn by chance.
  static std::vector<SingleModeAnswerData> CreateOpponentGameWithSkill(int questionCount, float correctRatio,
                                                                       float timerRatio, int maxScore);
  // Throws std::invalid_argument when so many numbers within the bound can't reach the total.
  static std::vector<int> GetRandomNumbersWithTotal(int desiredTotal, int count, int upperBound);
};

}  // namespace vexmo::solo
