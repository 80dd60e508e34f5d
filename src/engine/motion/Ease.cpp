/*
 * Maps a share of the time to a share of the way and translates eases to and from their names in
 * files. Out holds one formula for each shape, In is its mirror image, and At picks one or joins
 * both. Reading and writing walk the same table of named eases.
 */
#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/data/Fields.h"

namespace vexmo {

using std::numbers::pi;

float Ease::At(float time) const {
  if (time <= 0) return 0;
  if (time >= 1) return 1;
  switch (_side) {
    case Side::In:
      return float(In(time));
    case Side::Out:
      return float(Out(time));
    default:
      // In fills the first half and Out the second, each at half height: InOutQuad gives 0.125 at
      // 0.25 and 0.875 at 0.75.
      return float(time < 0.5f ? In(2 * time) / 2 : (1 + Out(2 * time - 1)) / 2);
  }
}

double Ease::Out(double time) const {
  const double left = 1 - time;
  switch (_shape) {
    case Shape::Linear:
      return time;
    case Shape::Sine:
      return std::sin(time * pi / 2);
    case Shape::Quad:
      return 1 - left * left;
    case Shape::Cubic:
      return 1 - left * left * left;
    case Shape::Quart:
      return 1 - std::pow(left, 4);
    case Shape::Quint:
      return 1 - std::pow(left, 5);
    case Shape::Expo:
      // The formula alone would stop at about 0.999.
      return time >= 1 ? 1 : 1 - std::exp2(-10 * time);
    case Shape::Back: {
      const double overshoot = _side == Side::InOut ? _strength * 1.525 : _strength;
      // The bracket is 1 at the start and turns negative once left falls below overshoot /
      // (overshoot + 1). For 1.70158 that is about 0.63, and from there the result lies above 1.
      return 1 - left * left * ((overshoot + 1) * left - overshoot);
    }
    case Shape::Elastic: {
      if (time <= 0 || time >= 1) return time;
      // An amplitude below 1 would leave the range of asin. The shift by asin makes the swing
      // begin at 0, whatever the amplitude. Without a period above 0, that of OutElastic serves.
      const double amplitude = std::max(1.0, double(_strength)),
                   turn = 2 * pi / (_period > 0 ? _period : OutElastic._period);
      return 1 + amplitude * std::exp2(-10 * time) * std::sin(time * turn - std::asin(1 / amplitude));
    }
    default: {  // Bounce: four parabolas, each a quarter as high as the one before
      // This is 2.75 squared, so the first parabola reaches 1 at 1 / 2.75; the others also meet at
      // 1 and dip to 0.75, 0.9375 and 0.984375.
      constexpr double strength = 7.5625;
      if (time < 1 / 2.75) return strength * time * time;
      if (time < 2 / 2.75) return strength * std::pow(time - 1.5 / 2.75, 2) + 0.75;
      if (time < 2.5 / 2.75) return strength * std::pow(time - 2.25 / 2.75, 2) + 0.9375;
      return strength * std::pow(time - 2.625 / 2.75, 2) + 0.984375;
    }
  }
}

// An ease whose shape and side are not in this table can be neither read nor written.
struct Ease::Named {
  std::string_view name;
  Ease ease;

  static constexpr auto All() {
    return std::to_array<Named>({
        {"Linear", Linear},
        {"InSine", InSine},
        {"OutSine", OutSine},
        {"InOutSine", InOutSine},
        {"InQuad", InQuad},
        {"OutQuad", OutQuad},
        {"InOutQuad", InOutQuad},
        {"InCubic", InCubic},
        {"OutCubic", OutCubic},
        {"InOutCubic", InOutCubic},
        {"InQuart", InQuart},
        {"OutQuart", OutQuart},
        {"InOutQuart", InOutQuart},
        {"InQuint", InQuint},
        {"OutQuint", OutQuint},
        {"InOutQuint", InOutQuint},
        {"InExpo", InExpo},
        {"OutExpo", OutExpo},
        {"InOutExpo", InOutExpo},
        {"InBack", InBack},
        {"OutBack", OutBack},
        {"InOutBack", InOutBack},
        {"InElastic", InElastic},
        {"OutElastic", OutElastic},
        {"InOutElastic", InOutElastic},
        {"InBounce", InBounce},
        {"OutBounce", OutBounce},
        {"InOutBounce", InOutBounce},
    });
  }
};

void ReadJson(const Json& json, Ease& ease) {
  const std::vector<std::string> words = Split(fields::ToText(json), " ");
  for (const auto& [name, named] : Ease::Named::All()) {
    if (words.empty() || name != words[0]) continue;
    // Starts from the named ease, so numbers left out keep its values: "OutBack" alone keeps
    // 1.70158.
    ease = named;
    if (words.size() > 1) FromJson(Json(words[1]), ease._strength);
    if (words.size() > 2) FromJson(Json(words[2]), ease._period);
    return;
  }
  fields::Refuse(json, "an ease such as OutCubic or \"OutBack 0.55\"");
}

void WriteJson(Json& json, const Ease& ease) {
  for (const auto& [name, named] : Ease::Named::All()) {
    if (ease._shape != named._shape || ease._side != named._side) continue;
    std::string text(name);
    // Written even when only the period differs, because the period must be the third word:
    // "OutElastic 1 0.7".
    if (ease != named) text += " " + NumberText(ease._strength);
    if (ease._period != named._period) text += " " + NumberText(ease._period);
    json = text;
    return;
  }
}

}  // namespace vexmo
