#pragma once

#include "engine/data/Json.h"

namespace vexmo {

// A value that differs each time it is asked for. In files a number, or [lowest, highest].
struct Range {
  float low = 0;
  float high = 0;

  float Pick() const;
  friend void ReadJson(const Json& json, Range& range);
  friend void WriteJson(Json& json, const Range& range) { json = {range.low, range.high}; }
};

}  // namespace vexmo
