#pragma once

#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/data/Fields.h"

namespace vexmo::events {

// Divides time into slots that repeat, so that the instances of an event can differ.
struct SlottedSchedule {
  bool Enabled = false;
  DateTime StartDate;
  TimeSpan Interval;
  int Count = 0;

  int SlotAt(DateTime start) const;

  static constexpr auto Fields() {
    using S = SlottedSchedule;
    return FieldTable(Field("Enabled", &S::Enabled), Field("StartDate", &S::StartDate), Field("Interval", &S::Interval),
                      Field("Count", &S::Count));
  }
};

struct LeagueInstance {
  std::string Id;
  int PromotionThreshold = 0;  // so many players go up
  int DemotionThreshold = 0;   // the first place, counted from 1, that goes down

  static constexpr auto Fields() {
    using L = LeagueInstance;
    return FieldTable(Field("Id", &L::Id), Field("PromotionThreshold", &L::PromotionThreshold),
                      Field("DemotionThreshold", &L::DemotionThreshold));
  }
};

struct League {
  bool Enabled = false;
  bool AutoRestartEnabled = false;
  std::vector<LeagueInstance> Instances;  // the lowest first

  static constexpr auto Fields() {
    return FieldTable(Field("Enabled", &League::Enabled), Field("AutoRestartEnabled", &League::AutoRestartEnabled),
                      Field("Instances", &League::Instances));
  }
};

// The client property that an event's ClientGameSettingsKey names.
struct SlottedLeagueSettings {
  SlottedSchedule PermanentSchedule;
  League Leagues;

  static constexpr auto Fields() {
    return FieldTable(Field("PermanentSchedule", &SlottedLeagueSettings::PermanentSchedule),
                      Field("Leagues", &SlottedLeagueSettings::Leagues));
  }
};

}  // namespace vexmo::events
