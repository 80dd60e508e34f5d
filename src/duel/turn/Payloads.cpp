/*
 * Counts a round's answers by their index, for the score and for completeness.
 */
#include "duel/turn/Payloads.h"

#include <algorithm>

namespace vexmo::duel {

using questions::AnswerIndex;

int SubmitAnswersPayload::GetScore() const {
  return int(std::ranges::count(Answers, AnswerIndex::Correct, &Answer::AnswerIndex));
}

int SubmitAnswersPayload::CountGivenAnswers() const { return int(std::ranges::count_if(Answers, &Answer::IsGiven)); }

bool SubmitAnswersPayload::HasAllAnswers() const {
  // The size is checked too, because all_of holds for an empty list, which would otherwise pass as
  // a complete round.
  return Answers.size() == DuelRules::QuestionsPerRound && std::ranges::all_of(Answers, &Answer::IsGiven);
}

int PlayedTurnPayload::GetScore() const {
  return int(std::ranges::count(Answers, AnswerIndex::Correct, &questions::AnswerDataModel::index));
}

}  // namespace vexmo::duel
