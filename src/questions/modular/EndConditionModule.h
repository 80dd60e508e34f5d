#pragma once

#include "questions/modular/QuestionModule.h"

namespace vexmo::questions {

enum class GameEndState { NotEnded, Won, Lost, Draw };

struct GameEndData {
  GameEndState EndState = GameEndState::NotEnded;
  bool KnockedOut = false;
};

// Says when a series is over. Without a score to reach, getting through it wins it.
class EndConditionModule : public QuestionModule {
 public:
  bool Ended(const QuestionData& data) const { return EndState(data) != GameEndState::NotEnded; }
  GameEndState EndState(const QuestionData& data) const;
  bool IsLastQuestion(const QuestionData& data) const;
  int MaxScore() const { return _maxScore; }
  int MaxQuestions() const { return _maxQuestions; }

  static constexpr auto Fields() {
    using M = EndConditionModule;
    return FieldTable(Field("maxScore", &M::_maxScore), Field("maxQuestions", &M::_maxQuestions));
  }

 private:
  int _maxScore = -1;  // below 0: no limit
  int _maxQuestions = -1;
};

}  // namespace vexmo::questions
