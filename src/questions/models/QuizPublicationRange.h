#pragma once

#include "engine/core/DateTime.h"
#include "engine/data/Fields.h"

namespace vexmo::questions {

// When a special quiz can be played, by the server's clock. At its very end it is neither available nor expired.
struct QuizPublicationRange {
  std::string bounds;
  DateTime lower;  // UTC
  DateTime upper;

  static DateTime GetServerTime();

  bool IsAvailable() const { return !IsUpcoming() && GetServerTime() < upper; }
  bool IsUpcoming() const { return GetServerTime() < lower; }
  bool IsExpired() const { return upper < GetServerTime(); }
  int GetYear() const { return upper.AddSeconds(-1).Year(); }  // the range ends before `upper`
  std::string GetFormattedLower() const;                       // "05 Mar 2024"
  std::string GetFormattedUpper() const;
  std::string ToString() const;

  static constexpr auto Fields() {
    using R = QuizPublicationRange;
    return FieldTable(Field("bounds", &R::bounds), Field("lower", &R::lower), Field("upper", &R::upper));
  }
};

void ReadJson(const Json& json, QuizPublicationRange& range);  // dates with an offset become UTC

}  // namespace vexmo::questions
