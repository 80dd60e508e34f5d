/*
 * Nests the questions of a room: the payload holds entries, and each entry holds a question and
 * its statistics. The field tables give every member a name for reading and writing, and
 * PartyModeRoom takes only the questions out.
 */
#pragma once

#include "questions/models/QuestionDataModel.h"

namespace vexmo::party {

struct InnerQuestionStatistics {
  // The percentage is a value of its own, not worked out here from the counts.
  int64_t correctCount = 0, wrong1Count = 0, wrong2Count = 0, wrong3Count = 0, percentCorrect = 0;

  static constexpr auto Fields() {
    using S = InnerQuestionStatistics;
    // The text names the value in the data, so a member can be renamed freely, but its text can't.
    // A new member needs an entry here too.
    return FieldTable(Field("correctCount", &S::correctCount), Field("wrong1Count", &S::wrong1Count),
                      Field("wrong2Count", &S::wrong2Count), Field("wrong3Count", &S::wrong3Count),
                      Field("percentCorrect", &S::percentCorrect));
  }
};

struct PartyModeEventQuestion {
  questions::QuestionDataModel question;
  InnerQuestionStatistics questionStatistics;  // a round doesn't show them

  static constexpr auto Fields() {
    using Q = PartyModeEventQuestion;
    return FieldTable(Field("question", &Q::question), Field("questionStatistics", &Q::questionStatistics));
  }
};

// What all players of a party room share.
struct PartyModeQuestionPayload {
  std::vector<PartyModeEventQuestion> questions;

  static constexpr auto Fields() { return FieldTable(Field("questions", &PartyModeQuestionPayload::questions)); }
};

}  // namespace vexmo::party
