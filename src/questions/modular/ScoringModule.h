#pragma once

#include "engine/canvas/Text.h"
#include "questions/modular/QuestionModule.h"

namespace vexmo::questions {

// A point for each right answer.
class ScoringModule : public QuestionModule {
 public:
  virtual int UpdateScore(bool correct);  // answers the points of this one
  int TotalScore() const { return _totalScore; }

  void ResetModule() override { _totalScore = 0; }

 protected:
  int _totalScore = 0;
};

class PointsDisplayModule : public QuestionModule {
 public:
  void ResetModule() override { ShowPoints(0); }
  void OnStateChange(const QuestionData& data) override { ShowPoints(data.TotalScore); }

  static constexpr auto Fields() { return FieldTable(Field("text", &PointsDisplayModule::_text)); }

 private:
  void ShowPoints(int points);

  Ref<Text> _text;
};

}  // namespace vexmo::questions
