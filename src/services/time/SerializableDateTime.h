#pragma once

#include "engine/core/DateTime.h"
#include "engine/data/Fields.h"

namespace vexmo::services {

// A date, or none, as documents and client properties store it: {"m_dateString": "03/05/2024 07:08:09"}. The parts are
// written as they are, whatever clock they were read from.
class SerializableDateTime {
 public:
  SerializableDateTime() = default;
  explicit SerializableDateTime(DateTime date) { SetDate(date); }

  std::optional<DateTime> Date() const;
  void SetDate(std::optional<DateTime> date);
  const std::optional<std::string>& DateString() const { return _dateString; }

  // Nothing unless the text fits the pattern exactly.
  static std::optional<DateTime> StringToDate(std::string_view dateString,
                                              std::string_view timeFormatOverride = DateTime::StoredPattern);
  static std::string DateToString(DateTime date) { return date.ToString(); }

  static constexpr auto Fields() { return FieldTable(Field("m_dateString", &SerializableDateTime::_dateString)); }

 private:
  std::optional<std::string> _dateString;
};

}  // namespace vexmo::services
