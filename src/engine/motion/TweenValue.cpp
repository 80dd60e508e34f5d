/*
 * Blends two tween values part by part, and reads one from JSON by trying its kinds in turn.
 */
#include "engine/motion/TweenValue.h"

namespace vexmo {

TweenValue Mix(const TweenValue& from, const TweenValue& to, float share) {
  if (share == 1) return to;
  TweenValue value;
  // Only the parts are mixed, so the result leaves nothing alone; at share 1 the copy above keeps
  // the flags of `to`.
  for (size_t i = 0; i < value.parts.size(); ++i) value.parts[i] = Mix(from.parts[i], to.parts[i], share);
  return value;
}

void ReadJson(const Json& json, TweenValue& value) {
  if (json.is_number()) {
    value = json.get<float>();
  } else if (json.is_boolean()) {
    value = json.get<bool>() ? 1 : 0;
  } else if (json.is_array() && (json.size() == 2 || json.size() == 3)) {
    Vector3 vector;
    ReadJson(json, vector);
    value = vector;
  } else if (const auto colour = json.is_string() ? ParseColour(json.get<std::string>()) : std::nullopt) {
    value = *colour;
  } else {
    fields::Refuse(json, "a number, true or false, [x, y], [x, y, z] or a colour");
  }
}

}  // namespace vexmo
