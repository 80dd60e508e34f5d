#pragma once

#include <array>

#include "engine/core/Geometry.h"

namespace vexmo {

// A number, a vector or a colour on its way. A single number stands for all parts.
struct TweenValue {
  std::array<float, 4> parts;
  std::array<bool, 4> isLeftAlone = {};

  TweenValue(float all = 0) : parts{all, all, all, all} {}
  TweenValue(float x, float y, float z = 0) : parts{x, y, z, 0} {}
  TweenValue(const Vector2& v) : parts{v.x, v.y, 0, 0} {}
  TweenValue(const Vector3& v) : parts{v.x, v.y, v.z, 0} {}
  TweenValue(const Colour& c) : parts{c.r, c.g, c.b, c.a} {}

  template <class T>
  static constexpr bool Holds = (std::is_arithmetic_v<T> || std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3> ||
                                 std::is_same_v<T, Colour>);
  template <class T>
  T As() const {
    if constexpr (std::is_same_v<T, Vector2>)
      return {parts[0], parts[1]};
    else if constexpr (std::is_same_v<T, Vector3>)
      return {parts[0], parts[1], parts[2]};
    else if constexpr (std::is_same_v<T, Colour>)
      return {parts[0], parts[1], parts[2], parts[3]};
    else
      return T(parts[0]);
  }
};

// One part alone: Tween::LocalPosition(object, OnlyY(40), 0.3). The others are free for other tweens.
inline TweenValue OnlyX(float x) {
  TweenValue value(x);
  value.isLeftAlone = {false, true, true, true};
  return value;
}
inline TweenValue OnlyY(float y) {
  TweenValue value(y);
  value.isLeftAlone = {true, false, true, true};
  return value;
}

// The end itself when all of the way is done, whatever the rounding.
TweenValue Mix(const TweenValue& from, const TweenValue& to, float share);

// In clips: a number, a flag, [x, y], [x, y, z] or a colour's text.
void ReadJson(const Json& json, TweenValue& value);

}  // namespace vexmo
