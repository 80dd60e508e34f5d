/*
 * Records a player's answers in a special quiz, each with its duration and moment, in a form that
 * maps to named fields. Moments are kept as text and parsed only on request.
 */
#pragma once

#include "engine/core/DateTime.h"
#include "engine/data/Fields.h"

namespace vexmo::questions {

struct SpecialQuizAnswerDataModel {
  static constexpr std::string_view TimePattern = "yyyy-MM-ddTHH:mm:ssZ";

  int answer = 0;
  float time = 0;         // seconds
  std::string timestamp;  // UTC

  // Text that can't be parsed, such as an empty one, gives a default DateTime instead of an error.
  DateTime GetTimeStamp() const { return DateTime::ParseIso(timestamp).value_or(DateTime()); }

  static constexpr auto Fields() {
    using A = SpecialQuizAnswerDataModel;
    return FieldTable(Field("answer", &A::answer), Field("time", &A::time), Field("timestamp", &A::timestamp));
  }
};

// What the player has answered in one special quiz.
struct SpecialQuizAnswersDataModel {
  std::string quizId;
  bool giveUp = false;
  std::string finishDate;
  std::vector<SpecialQuizAnswerDataModel> answers;

  // The finish date alone decides; `giveUp` has no say in it.
  bool HasCompleted() const { return !finishDate.empty(); }

  static constexpr auto Fields() {
    using A = SpecialQuizAnswersDataModel;
    return FieldTable(Field("quizId", &A::quizId), Field("giveUp", &A::giveUp), Field("finishDate", &A::finishDate),
                      Field("answers", &A::answers));
  }
};

}  // namespace vexmo::questions
