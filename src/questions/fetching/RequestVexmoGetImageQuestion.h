/*
 * Describes the request for a single question by its id; the response has the same type as that of
 * GetQuestionsHelper, whose mapping can therefore read it.
 */
#pragma once

#include "connector/records/Questions.h"

namespace vexmo::questions {

// One image question by its id, for testers.
struct RequestVexmoGetImageQuestion : connector::Request<connector::QuestionsWithDifficultyResponse> {
  int questionId = 0;

  static constexpr connector::APIAttribute Attribute{.uri = "questions/test",
                                                     .description = "Gets question with image"};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("questionId", &RequestVexmoGetImageQuestion::questionId));
  }
};

}  // namespace vexmo::questions
