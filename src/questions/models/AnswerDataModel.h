#pragma once

#include "questions/models/QuestionDataModel.h"

namespace vexmo::questions {

struct QuestionsDataModel;

// An answer that a player gave.
struct AnswerDataModel {
  int questionId = -1;
  int index = AnswerIndex::None;
  int questionIndex = -1;  // the question's place in the game
  float elapsedTime = -1;  // seconds; never stored
  bool pendingPayToRetry = false;

  bool HasValidIndex() const { return index >= 0 && index < AnswerIndex::Count; }
  bool IsTimeOutAnswer() const { return index == AnswerIndex::TimeOut; }
  bool IsGenericErrorAnswer() const { return index == AnswerIndex::GenericError; }
  bool IsValid() const {
    return (HasValidIndex() || IsTimeOutAnswer() || IsGenericErrorAnswer()) && questionIndex >= 0;
  }
  std::string ToString() const;

  // Among all variants of all categories of all rounds; -1 for an unknown id.
  static int GetQuestionGlobalIndex(const QuestionsDataModel& game, int64_t questionId);

  static constexpr auto Fields() {
    using A = AnswerDataModel;
    return FieldTable(Field("questionId", &A::questionId), Field("index", &A::index),
                      Field("questionIndex", &A::questionIndex), Field("pendingPayToRetry", &A::pendingPayToRetry));
  }
};

}  // namespace vexmo::questions
