#pragma once

#include "engine/core/DateTime.h"

namespace vexmo::ui {

enum class EventState { Active = 0, Upcoming = 1, ClaimPeriod = 2, Ended = 3 };

// Something of the game that begins and ends. Events and party events are such.
class TimedEvent {
 public:
  virtual ~TimedEvent() = default;
  virtual EventState GetEventState() const = 0;
  virtual DateTime GetAdjustedStartDateTime() const = 0;
  virtual DateTime GetAdjustedEndDateTime() const = 0;
};

}  // namespace vexmo::ui
