/*
 * Holds the conditions for asking about tracking, one set for each place in the game, in a form
 * that can be loaded by field name.
 */
#pragma once

#include "engine/data/Fields.h"

namespace vexmo::shell {

struct TrackingPermissionContextConfig {
  bool Enabled = false;
  std::string MinAppVersion;  // empty for any
  // Inclusive: with 3, day 2 is too early and day 3 will do.
  int MinDaysSinceStart = 0;

  bool IsEnabled(int daysSinceStart) const;

  static constexpr auto Fields() {
    using C = TrackingPermissionContextConfig;
    return FieldTable(Field("Enabled", &C::Enabled), Field("MinAppVersion", &C::MinAppVersion),
                      Field("MinDaysSinceStart", &C::MinDaysSinceStart));
  }
};

// Adds a round limit that IsEnabled doesn't look at, so the code that asks has to check it as
// well.
struct ClassicDuelContextConfig : TrackingPermissionContextConfig {
  int MinRoundIndex = 0;

  static constexpr auto Fields() {
    // Extends the base table, so the common conditions are loaded here too.
    return ExtendFields<TrackingPermissionContextConfig>(
        Field("MinRoundIndex", &ClassicDuelContextConfig::MinRoundIndex));
  }
};

// Where, and from which day on, the player may be asked about tracking.
struct TrackingPermissionConfig {
  static constexpr std::string_view Key = "TrackingPermissionConfig";

  ClassicDuelContextConfig ClassicDuel;
  TrackingPermissionContextConfig HomeView, ArenaRV;

  static constexpr auto Fields() {
    using C = TrackingPermissionConfig;
    return FieldTable(Field("ClassicDuel", &C::ClassicDuel), Field("HomeView", &C::HomeView),
                      Field("ArenaRV", &C::ArenaRV));
  }
};

}  // namespace vexmo::shell
