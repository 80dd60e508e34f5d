/*
 * Reads one player's answers by question and adds up their scores, with a missing answer worth 0.
 */
#include "solo/single/SingleModeGamePlayerData.h"

namespace vexmo::solo {

std::optional<SingleModeAnswerData> SingleModeGamePlayerData::GetAnswerData(int questionIndex) const {
  // A negative index turns into a huge size_t and gives nothing too.
  return size_t(questionIndex) < AnswerData.size() ? AnswerData[questionIndex] : std::nullopt;
}

int SingleModeGamePlayerData::GetScoreForQuestion(int questionIndex) const {
  const auto answer = GetAnswerData(questionIndex);
  return answer ? answer->score : 0;
}

int SingleModeGamePlayerData::GetAccumulatedScoreAtQuestion(int questionIndex) const {
  int sum = 0;
  // Scores of 10, none and 15 add up to 25 at index 2; an index of -1 gives 0.
  for (int each = 0; each <= questionIndex; ++each) sum += GetScoreForQuestion(each);
  return sum;
}

}  // namespace vexmo::solo
