/*
 * Ranks for merge::Further and merge::Higher; at() throws when a member is missing, so the names
 * must match those in Fields().
 */
#include "account/state/ModeProgress.h"

#include "engine/core/DateTime.h"

namespace vexmo::account {

Json DailyQuestionProgress::RankOf(const Json& state) {
  // So a 1 outranks a 2.
  constexpr int right = 1, highest = 3;
  return state == right ? Json(highest) : state;
}

Json DailyQuizProgress::Won(const Json& quiz) {
  return Json::array({DateTime::FromPacked(quiz.at("lastWin").get<int64_t>()).Date().Ticks(), quiz.at("tier")});
}

Json UnlockableQuizProgress::AnswerCount(const Json& quiz) { return quiz.at("answers").size(); }

}  // namespace vexmo::account
