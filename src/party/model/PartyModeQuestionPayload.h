#pragma once

#include "questions/models/QuestionDataModel.h"

namespace vexmo::party {

// The statistics that come with a question are of no use to the game, and aren't read.
struct PartyModeEventQuestion {
  questions::QuestionDataModel question;

  static constexpr auto Fields() { return FieldTable(Field("question", &PartyModeEventQuestion::question)); }
};

// What all players of a party room share.
struct PartyModeQuestionPayload {
  std::vector<PartyModeEventQuestion> questions;

  static constexpr auto Fields() { return FieldTable(Field("questions", &PartyModeQuestionPayload::questions)); }
};

}  // namespace vexmo::party
