#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/core/DateTime.h"
#include "server/core/Call.h"

namespace vexmo::server {

// A special quiz comes round again. What a player finished in an earlier run has that month in its id:
// "night-sky-2026-10".
struct QuizRun {
  std::string quiz;
  std::optional<DateTime> month;  // none: the last run

  static QuizRun FromId(const std::string& quizId);
  static std::string IdOf(const std::string& quiz, DateTime month) { return quiz + month.ToString("-yyyy-MM"); }
};

// The right answers of everybody who has finished a special quiz, by their ids.
std::map<int64_t, int> QuizScores(Call& call, const std::string& quizId);

}  // namespace vexmo::server
