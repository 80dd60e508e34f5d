/*
 * Turns an event's time texts into local times and a date into the index of its question.
 */
#include "quizzes/daily_question/DailyQuestionConfig.h"

#include "engine/core/Numbers.h"

namespace vexmo::quizzes {

constexpr std::string_view TimePattern = "yyyy/MM/dd HH:mm:ss";

DateTime DailyQuestionEventConfig::Start() const {
  return DateTime::Parse(startTime, TimePattern).value_or(DateTime::Max()).WithKind(DateTimeKind::Local);
}

DateTime DailyQuestionEventConfig::End() const {
  return DateTime::Parse(endTime, TimePattern).value_or(DateTime()).WithKind(DateTimeKind::Local);
}

std::optional<int> DailyQuestionEventConfig::DayIndexOf(DateTime date) const {
  const DateTime start = Start();
  if (date.Year() != start.Year() || date.Month() != start.Month()) return std::nullopt;
  return ToInt(RoundHalfToEven((date.Date() - start).TotalDays()));
}

}  // namespace vexmo::quizzes
