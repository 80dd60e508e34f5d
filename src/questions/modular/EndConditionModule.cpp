/*
 * Judges a series from its score and question counter.
 */
#include "questions/modular/EndConditionModule.h"

namespace vexmo::questions {

GameEndState EndConditionModule::EndState(const QuestionData& data) const {
  // The score comes first: with a maximum of 3, reaching 3 on the last question is Won, while
  // ending on 2 is Lost.
  if (_maxScore >= 0 && data.TotalScore >= _maxScore) return GameEndState::Won;
  if (!IsLastQuestion(data)) return GameEndState::NotEnded;
  return _maxScore < 0 ? GameEndState::Won : GameEndState::Lost;
}

bool EndConditionModule::IsLastQuestion(const QuestionData& data) const {
  return data.IsLastQuestion() || (_maxQuestions > 0 && data.QuestionCounter >= _maxQuestions);
}

const Register<EndConditionModule> registered;

}  // namespace vexmo::questions
