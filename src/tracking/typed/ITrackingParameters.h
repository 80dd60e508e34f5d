#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace vexmo::tracking {

// Where events get what their callers don't know: GetCore_level, GetGame_id and so on. A source overrides what it has;
// an empty text or optional leaves the variable out.
class ITrackingParameters {
 public:
  using Text = std::string;
  using Number = std::optional<int64_t>;
  using Flag = std::optional<bool>;

  virtual ~ITrackingParameters() = default;

#define COMMON_VARIABLE(Kind, Key) \
  virtual Kind Get##Key() const { return {}; }
#include "tracking/typed/CommonVariables.inc"
#undef COMMON_VARIABLE
};

}  // namespace vexmo::tracking
