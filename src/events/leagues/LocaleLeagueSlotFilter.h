#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/data/Fields.h"

namespace vexmo::events {

// Where and when an override holds. An empty list restricts nothing.
struct OverrideFilter {
  std::vector<std::string> Locales;  // in lower case
  std::vector<std::string> Leagues;
  std::vector<int> Slots;
  std::vector<DateTime> Weeks;  // any day of the calendar week, in any year
  std::string TrackingId;

  bool Match(const std::string& locale, const std::optional<std::string>& league, int slot) const;

  static constexpr auto Fields() {
    using F = OverrideFilter;
    return FieldTable(Field("Locales", &F::Locales), Field("Leagues", &F::Leagues), Field("Slots", &F::Slots),
                      Field("Weeks", &F::Weeks), Field("TrackingId", &F::TrackingId));
  }
};

template <class T>
struct LocaleLeagueSlotFilter : OverrideFilter {
  T Config{};

  static constexpr auto Fields() {
    return ExtendFields<OverrideFilter>(Field("Config", &LocaleLeagueSlotFilter::Config));
  }
};

}  // namespace vexmo::events
