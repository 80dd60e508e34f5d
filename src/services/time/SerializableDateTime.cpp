/*
 * Keeps the date only as text and parses it anew at each reading, so text that was loaded but
 * doesn't fit the pattern stays stored while Date gives none.
 */
#include "services/time/SerializableDateTime.h"

namespace vexmo::services {

std::optional<DateTime> SerializableDateTime::Date() const {
  return _dateString ? StringToDate(*_dateString) : std::nullopt;
}

void SerializableDateTime::SetDate(std::optional<DateTime> date) {
  // Cleared first, so that setting none leaves no text behind.
  _dateString.reset();
  if (date) _dateString = DateToString(*date);
}

std::optional<DateTime> SerializableDateTime::StringToDate(std::string_view dateString,
                                                           std::string_view timeFormatOverride) {
  if (dateString.empty()) return std::nullopt;
  return DateTime::Parse(dateString, timeFormatOverride);
}

}  // namespace vexmo::services
