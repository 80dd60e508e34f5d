#pragma once

#include <map>
#include <string>

#include "server/core/Call.h"

namespace vexmo::server {

// The right answers of everybody who has finished a special quiz, by their ids.
std::map<int64_t, int> QuizScores(Call& call, const std::string& quizId);

}  // namespace vexmo::server
