#pragma once

#include <string>

#include "engine/data/Json.h"

namespace vexmo {

// How a movement spends its time: from a share of the time to a share of the way.
class Ease {
 public:
  static const Ease Linear;
  static const Ease InSine, OutSine, InOutSine;
  static const Ease InQuad, OutQuad, InOutQuad;
  static const Ease InCubic, OutCubic, InOutCubic;
  static const Ease InQuart, OutQuart, InOutQuart;
  static const Ease InQuint, OutQuint, InOutQuint;
  static const Ease InExpo, OutExpo, InOutExpo;
  static const Ease InBack, OutBack, InOutBack;           // goes too far first or last
  static const Ease InElastic, OutElastic, InOutElastic;  // swings
  static const Ease InBounce, OutBounce, InOutBounce;

  constexpr Ease() : Ease(Shape::Quad, Side::Out) {}  // where nobody names one

  // How far Back goes: 1.70158 is a tenth of the way.
  constexpr Ease Overshooting(float overshoot) const { return {_shape, _side, overshoot, _period}; }
  // How far Elastic swings (at least the whole way) and what share of the time a swing takes. The overshoot of Back is
  // the same setting as the amplitude, so one pair serves every ease.
  constexpr Ease Swinging(float amplitude, float period) const { return {_shape, _side, amplitude, period}; }

  float At(float time) const;

  // In files "OutCubic", "OutBack 0.55", "OutElastic 1 0.7".
  friend void ReadJson(const Json& json, Ease& ease);
  friend void WriteJson(Json& json, const Ease& ease);
  friend bool operator==(const Ease&, const Ease&) = default;

 private:
  enum class Shape { Linear, Sine, Quad, Cubic, Quart, Quint, Expo, Back, Elastic, Bounce };
  enum class Side { In, Out, InOut };
  struct Named;

  constexpr Ease(Shape shape, Side side, float strength = 0, float period = 0)
      : _shape(shape), _side(side), _strength(strength), _period(period) {}
  double Out(double time) const;
  double In(double time) const { return 1 - Out(1 - time); }

  Shape _shape;
  Side _side;
  float _strength;
  float _period;
};

inline constexpr Ease Ease::Linear{Shape::Linear, Side::In};
inline constexpr Ease Ease::InSine{Shape::Sine, Side::In};
inline constexpr Ease Ease::OutSine{Shape::Sine, Side::Out};
inline constexpr Ease Ease::InOutSine{Shape::Sine, Side::InOut};
inline constexpr Ease Ease::InQuad{Shape::Quad, Side::In};
inline constexpr Ease Ease::OutQuad{Shape::Quad, Side::Out};
inline constexpr Ease Ease::InOutQuad{Shape::Quad, Side::InOut};
inline constexpr Ease Ease::InCubic{Shape::Cubic, Side::In};
inline constexpr Ease Ease::OutCubic{Shape::Cubic, Side::Out};
inline constexpr Ease Ease::InOutCubic{Shape::Cubic, Side::InOut};
inline constexpr Ease Ease::InQuart{Shape::Quart, Side::In};
inline constexpr Ease Ease::OutQuart{Shape::Quart, Side::Out};
inline constexpr Ease Ease::InOutQuart{Shape::Quart, Side::InOut};
inline constexpr Ease Ease::InQuint{Shape::Quint, Side::In};
inline constexpr Ease Ease::OutQuint{Shape::Quint, Side::Out};
inline constexpr Ease Ease::InOutQuint{Shape::Quint, Side::InOut};
inline constexpr Ease Ease::InExpo{Shape::Expo, Side::In};
inline constexpr Ease Ease::OutExpo{Shape::Expo, Side::Out};
inline constexpr Ease Ease::InOutExpo{Shape::Expo, Side::InOut};
inline constexpr Ease Ease::InBack{Shape::Back, Side::In, 1.70158f};
inline constexpr Ease Ease::OutBack{Shape::Back, Side::Out, 1.70158f};
inline constexpr Ease Ease::InOutBack{Shape::Back, Side::InOut, 1.70158f};
inline constexpr Ease Ease::InElastic{Shape::Elastic, Side::In, 1, 0.3f};
inline constexpr Ease Ease::OutElastic{Shape::Elastic, Side::Out, 1, 0.3f};
inline constexpr Ease Ease::InOutElastic{Shape::Elastic, Side::InOut, 1, 0.45f};
inline constexpr Ease Ease::InBounce{Shape::Bounce, Side::In};
inline constexpr Ease Ease::OutBounce{Shape::Bounce, Side::Out};
inline constexpr Ease Ease::InOutBounce{Shape::Bounce, Side::InOut};

}  // namespace vexmo
