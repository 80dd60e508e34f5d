/*
 * Evaluates a smooth curve through keys with a cubic between each two neighbours, and reads its
 * keys from JSON.
 */
#include "engine/motion/Curve.h"

#include <algorithm>

namespace vexmo {

namespace {

float Slope(const Curve::Key& a, const Curve::Key& b) { return (b.value - a.value) / (b.time - a.time); }

}  // namespace

float Curve::At(float time) const {
  if (keys.empty()) return 0;
  const auto after = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.time > time; });
  if (after == keys.begin()) return after->value;
  if (after == keys.end()) return keys.back().value;
  const auto before = std::prev(after);

  const float length = after->time - before->time, straight = Slope(*before, *after);
  // A slope left out is that of the line between the key's two neighbours, or the straight one at
  // either end.
  const float out = before->out.value_or(before == keys.begin() ? straight : Slope(*std::prev(before), *after));
  const float in = after->in.value_or(std::next(after) == keys.end() ? straight : Slope(*before, *std::next(after)));
  const float t = (time - before->time) / length, left = 1 - t;
  // Slopes are per unit of time, hence the factor length. From (0, 0) to (1, 1) with in = 0, time
  // 0.5 gives 0.625.
  return left * left * ((1 + 2 * t) * before->value + t * length * out) +
         t * t * ((3 - 2 * t) * after->value - left * length * in);
}

void ReadJson(const Json& json, Curve& curve) {
  std::vector<Curve::Key> keys;
  FromJson(json, keys);
  // Equal times are refused too, as Slope would divide by 0.
  for (size_t i = 1; i < keys.size(); ++i)
    if (keys[i].time <= keys[i - 1].time) throw JsonError("the keys of a curve stand in the order of their times");
  curve.keys = std::move(keys);
}

}  // namespace vexmo
