/*
 * Sums up one player's round from its answers.
 */
#include "party/model/PartyGamePlayerData.h"

#include <algorithm>

namespace vexmo::party {

int PartyGamePlayerData::GetAccumulatedScoreAtQuestion(int index) const {
  int sum = 0;
  // An index past the end gives the final score, and -1 gives 0, as in a round without questions.
  for (int question = 0; question <= index && question < GetQuestionCount(); ++question)
    sum += GetScoreForQuestion(question);
  return sum;
}

float PartyGamePlayerData::GetCorrectRatio() const {
  return _answerData.empty() ? 0 : float(CorrectCount()) / float(GetQuestionCount());
}

// Correct answers at 0.8 and 0.4 give 0.6, however many wrong ones there are. Without a correct
// one it is 0, not a division by zero.
float PartyGamePlayerData::GetTimerRatio() const {
  float sum = 0;
  for (const PartyAnswerData& answer : _answerData)
    if (answer.correct) sum += answer.timerNormVal;
  return CorrectCount() == 0 ? 0 : sum / float(CorrectCount());
}

int PartyGamePlayerData::CorrectCount() const {
  return int(std::ranges::count(_answerData, true, &PartyAnswerData::correct));
}

}  // namespace vexmo::party
