#pragma once

#include <vector>

#include "engine/data/Fields.h"

namespace vexmo {

// A smooth line through keys, drawn in a view file or clip: [{"time": 0, "value": 0}, {"time": 1, "value": 1, "in":
// 0}].
struct Curve {
  struct Key {
    float time = 0;
    float value = 0;
    std::optional<float> in;  // slopes before and behind the key; left out: towards its neighbours
    std::optional<float> out;

    static constexpr auto Fields() {
      return FieldTable(Field("time", &Key::time), Field("value", &Key::value), Field("in", &Key::in),
                        Field("out", &Key::out));
    }
  };
  std::vector<Key> keys;  // in the order of their times

  float At(float time) const;  // level before the first key and behind the last

  friend void ReadJson(const Json& json, Curve& curve);
  friend void WriteJson(Json& json, const Curve& curve) { json = ToJson(curve.keys); }
};

}  // namespace vexmo
