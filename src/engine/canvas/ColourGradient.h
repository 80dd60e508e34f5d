#pragma once

#include <vector>

#include "engine/core/Geometry.h"

namespace vexmo {

// Colours that blend into each other between 0 and 1.
// In files: ["#FF3939", "#6DD85F"], evenly spread, or [{"time": 0.2, "colour": "#FF3939"}, ...].
struct ColourGradient {
  struct Key {
    float time = 0;
    vexmo::Colour colour;

    static constexpr auto Fields() { return FieldTable(Field("time", &Key::time), Field("colour", &Key::colour)); }
  };
  std::vector<Key> keys;  // in the order of their times

  Colour At(float time) const;  // level before the first key and behind the last; white without any
};
void ReadJson(const Json& json, ColourGradient& gradient);
void WriteJson(Json& json, const ColourGradient& gradient);

}  // namespace vexmo
