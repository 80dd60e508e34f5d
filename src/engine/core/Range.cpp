/*
 * Picks a random value between two ends and reads them from JSON, where one number sets both.
 */
#include "engine/core/Range.h"

#include "engine/core/Random.h"

namespace vexmo {

float Range::Pick() const { return Random::Between(low, high); }

void ReadJson(const Json& json, Range& range) {
  if (json.is_number()) {
    range.low = range.high = json.get<float>();
  } else {
    Vector2 ends;
    ReadJson(json, ends);
    range = {ends.x, ends.y};
  }
}

}  // namespace vexmo
