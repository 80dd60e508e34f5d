#pragma once

#include "engine/core/Clock.h"

namespace vexmo::services {

// A clock that is given to its user from outside.
class IDateTime {
 public:
  virtual ~IDateTime() = default;
  virtual DateTime UtcNow() const = 0;
};

class DateTimeCore : public IDateTime {
 public:
  DateTime UtcNow() const override { return Clock::UtcNow(); }
};

}  // namespace vexmo::services
