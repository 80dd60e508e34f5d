#pragma once

#include "engine/data/Fields.h"

namespace vexmo::events {

struct AutoStartEvent {
  std::string EventTrackingName;
  std::vector<std::string> Locales;  // in lower case

  static constexpr auto Fields() {
    return FieldTable(Field("EventTrackingName", &AutoStartEvent::EventTrackingName),
                      Field("Locales", &AutoStartEvent::Locales));
  }
};

// The client property of this name.
struct AutoStartSettings {
  std::vector<AutoStartEvent> Events;

  static std::string EventTrackingName();  // for the player's locale; empty for none

  static constexpr auto Fields() { return FieldTable(Field("Events", &AutoStartSettings::Events)); }
};

}  // namespace vexmo::events
