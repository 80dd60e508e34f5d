#pragma once

#include "questions/modular/QuestionModule.h"

namespace vexmo::questions {

// A point for each right answer.
class ScoringModule : public QuestionModule {
 public:
  int UpdateScore(bool correct);  // answers the points of this one
  int TotalScore() const { return _totalScore; }

  void ResetModule() override { _totalScore = 0; }

 protected:
  int _totalScore = 0;
};

}  // namespace vexmo::questions
