/*
 * Blends colours between timed keys, and reads and writes the keys as JSON.
 */
#include "engine/canvas/ColourGradient.h"

namespace vexmo {

Colour ColourGradient::At(float time) const {
  if (keys.empty()) return {};
  // Finds the first key later than the time, so the two keys of a blend lie apart and the division
  // below is never by zero. Between keys at 0 and 0.5, time 0.25 mixes them half and half.
  const auto after = std::ranges::upper_bound(keys, time, {}, &Key::time);
  if (after == keys.begin()) return after->colour;
  const Key& before = *std::prev(after);
  if (after == keys.end()) return before.colour;
  return Mix(before.colour, after->colour, (time - before.time) / (after->time - before.time));
}

void ReadJson(const Json& json, ColourGradient& gradient) {
  if (!json.is_array()) fields::Refuse(json, "a list of colours");
  std::vector<ColourGradient::Key> keys(json.size());
  for (size_t i = 0; i < keys.size(); ++i) {
    // Three colours get the times 0, 0.5 and 1. A single one stays at 0, which avoids dividing by
    // zero. A key written as an object may replace its time.
    if (i > 0) keys[i].time = static_cast<float>(i) / static_cast<float>(keys.size() - 1);
    json[i].is_string() ? FromJson(json[i], keys[i].colour) : FromJson(json[i], keys[i]);
  }
  if (!std::ranges::is_sorted(keys, {}, &ColourGradient::Key::time))
    throw JsonError("the keys of a gradient stand in the order of their times");
  // Set last, so that a refused list leaves the gradient as it was.
  gradient.keys = std::move(keys);
}

void WriteJson(Json& json, const ColourGradient& gradient) { json = ToJson(gradient.keys); }

}  // namespace vexmo
