/*
 * Turns answer times into scores and back, and makes up a believable round for an opponent from
 * two ratios: how many answers were right and how much time was left. The ratios give a number of
 * right answers and a total of points. The total is dealt out at random over those answers, wrong
 * ones fill the rest, and the order is shuffled.
 */
#include "party/model/PartyScoreHelper.h"

#include <cmath>

#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "party/model/PartyPlayerState.h"

namespace vexmo::party {

namespace {
constexpr float Spread = 1.05f;

int RoundUp(float value) { return ToInt(std::ceil(value)); }
}  // namespace

int PartyScoreHelper::GetScoreForNormalizedValue(float timeLeft, int maxTimerScore) {
  return RoundUp(float(maxTimerScore) * timeLeft);
}

float PartyScoreHelper::GetTimerNormForScore(int score, int maxTimerScore) {
  return maxTimerScore == 0 ? 0 : float(score) / float(maxTimerScore);
}

std::vector<PartyAnswerData> PartyScoreHelper::CreateOpponentGameWithSkill(int questionCount, float correctRatio,
                                                                           float timerRatio, int maxTimerScore) {
  if (questionCount <= 0) return {};
  // Other players' devices wrote the ratios.
  correctRatio = ToRatio(correctRatio);
  timerRatio = ToRatio(timerRatio);
  if (timerRatio == 0) timerRatio = Random::Between(0.4f, 0.6f);
  // A ratio below one right answer is replaced: of 10 questions, 0.05 is under 0.1 and becomes 0.2
  // to 0.6.
  if (correctRatio < 1 / float(questionCount)) correctRatio = Random::Between(0.2f, 0.6f);

  const int pointsPerAnswer = GetScoreForNormalizedValue(timerRatio, maxTimerScore);
  const float expectedCorrect = correctRatio * float(questionCount);
  const int correctCount = RoundUp(expectedCorrect);
  // With 10 questions, ratios 0.75 and 0.5 and at most 20 points, an answer brings 10, 8 are
  // right, and 75 points spread to a total of 72 to 79.
  const int total = RoundUp(Random::Between(1 / Spread, Spread) * std::trunc(expectedCorrect * float(pointsPerAnswer)));
  std::vector<int> scores =
      GetRandomNumbersWithTotal(std::min(total, correctCount * maxTimerScore), correctCount, maxTimerScore);
  // The added zeros are the wrong answers. A right answer that was dealt no point counts as wrong
  // too.
  scores.resize(questionCount);

  std::vector<PartyAnswerData> answers;
  for (const int score : scores)
    answers.push_back({.score = score,
                       .answerIndex = score > 0 ? 0 : Random::Whole(1, 3),
                       .correct = score > 0,
                       .timerNormVal = GetTimerNormForScore(score, maxTimerScore)});
  Random::Shuffle(answers);
  return answers;
}

std::vector<int> PartyScoreHelper::GetRandomNumbersWithTotal(int desiredTotal, int count, int upperBound) {
  // The product is taken in 64 bits, so that it can't overflow. This check also keeps the draw
  // below from running out of open numbers.
  if (int64_t(count) * upperBound < desiredTotal) throw std::invalid_argument("This is not possible! (desiredTotal)");
  std::vector<int> numbers(count);
  std::vector<int*> open;
  for (int& number : numbers) open.push_back(&number);
  for (int point = 0; point < desiredTotal; ++point) {
    const auto picked = open.begin() + Random::Whole(int(open.size()));
    // A full number leaves the draw, so none exceeds the bound. The pointers need the vector to
    // keep its size.
    if (++**picked == upperBound) open.erase(picked);
  }
  return numbers;
}

}  // namespace vexmo::party
