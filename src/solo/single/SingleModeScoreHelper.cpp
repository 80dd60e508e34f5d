/*
 * Invents a plausible run of answers for an opponent from two ratios. CreateOpponentGameWithSkill
 * turns them into a point total, has GetRandomNumbersWithTotal scatter it over the scoring
 * questions, fills up with zeros and shuffles the result. It keeps no state.
 */
#include "solo/single/SingleModeScoreHelper.h"

#include <cmath>

#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "questions/models/QuestionDataModel.h"

namespace vexmo::solo {

// Rounds up, so a small share still earns a point: 20 at a share of 0.33 gives 6.6 and so 7.
int SingleModeScoreHelper::GetScoreForNormalizedValue(float share, int maxScore) {
  return ToInt(std::ceil(float(maxScore) * share));
}

std::vector<SingleModeAnswerData> SingleModeScoreHelper::CreateOpponentGameWithSkill(int questionCount,
                                                                                     float correctRatio,
                                                                                     float timerRatio, int maxScore) {
  if (questionCount < 1) return {};
  // Both tests are negated so that NaN is replaced by a drawn ratio too.
  if (!(timerRatio > 0)) timerRatio = Random::Between(0.4f, 0.6f);
  if (!(correctRatio >= 1.f / float(questionCount))) correctRatio = Random::Between(0.2f, 0.6f);

  // With 5 questions, ratios of 0.5 and a maximum of 100, 2.5 correct answers at 50 points make
  // 125. The total is then drawn from about 120 to 132 and spread over 3 questions.
  const float expectedCorrect = std::min(correctRatio, 1.f) * float(questionCount);
  const float expectedTotal = std::trunc(expectedCorrect * float(GetScoreForNormalizedValue(timerRatio, maxScore)));
  const int scoring = ToInt(std::ceil(expectedCorrect));
  const int total = ToInt(std::ceil(Random::Between(1 / 1.05f, 1.05f) * expectedTotal));
  std::vector<int> points = GetRandomNumbersWithTotal(std::min(total, scoring * maxScore), scoring, maxScore);
  points.resize(questionCount);

  std::vector<SingleModeAnswerData> answers;
  for (const int score : points)
    answers.push_back({.score = score,
                       .answerIndex = score > 0 ? questions::AnswerIndex::Correct : Random::Whole(1, 3),
                       .correct = score > 0,
                       .timerNormVal = float(score) / float(maxScore)});
  Random::Shuffle(answers);
  return answers;
}

std::vector<int> SingleModeScoreHelper::GetRandomNumbersWithTotal(int desiredTotal, int count, int upperBound) {
  // This also guarantees that the loop below ends: there is room for each point that is left.
  if (count * upperBound < desiredTotal) throw std::invalid_argument("This is not possible! (desiredTotal)");
  std::vector<int> numbers(count);
  for (int left = desiredTotal; left > 0;)
    if (int& drawn = Random::Choice(numbers); drawn < upperBound) {
      ++drawn;
      --left;
    }
  return numbers;
}

}  // namespace vexmo::solo
