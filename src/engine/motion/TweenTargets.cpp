/*
 * Builds the ready-made tweens. Each factory pairs a getter with a setter and passes them to
 * Start, directly or through Of, which then mixes in a straight line between start and end.
 * Movements that are not straight also set motion.way, which gets the start value, the end value
 * and the eased share and returns what to show. Punches and shakes swing around the start value
 * and are additive, so they can run on top of another tween of the same property.
 */
#include <cmath>
#include <numbers>

#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/motion/Tween.h"

namespace vexmo {

namespace {

using Way = std::function<TweenValue(const TweenValue&, const TweenValue&, float)>;

constexpr float Pi = std::numbers::pi_v<float>;

// From here on come plain functions in pairs for MotionOf, which takes the type that the setter is
// given from what the getter returns.
Vector3 LocalPositionOf(GameObject& object) { return object.Transform.LocalPosition(); }
void SetLocalPosition(GameObject& object, const Vector3& position) { object.Transform.SetLocalPosition(position); }
Vector3 PositionOf(GameObject& object) { return object.Transform.Position(); }
void SetPosition(GameObject& object, const Vector3& position) { object.Transform.SetPosition(position); }
Vector3 ScaleOf(GameObject& object) { return object.Transform.Scale; }
void SetScale(GameObject& object, const Vector3& scale) { object.Transform.Scale = scale; }
Vector3 RotationOf(GameObject& object) { return object.Transform.Rotation; }
void SetRotation(GameObject& object, const Vector3& degrees) { object.Transform.Rotation = degrees; }
Vector2 SizeOf(GameObject& object) { return object.Transform.Size(); }
void SetSize(GameObject& object, const Vector2& size) { object.Transform.SetSize(size); }

TweenValue ShortestTurn(const TweenValue& from, const TweenValue& to, float share) {
  // The way may run past a full turn: from 350 to 10 the remainder of -340 is 20, so it shows 350
  // up to 370. Returning the end value itself leaves the rotation at 10, not 370.
  if (share == 1) return to;
  TweenValue value = from;
  for (size_t i = 0; i < value.parts.size(); ++i)
    value.parts[i] += std::remainder(to.parts[i] - from.parts[i], 360.f) * share;
  return value;
}

// A line through all points (Catmull-Rom), walked at an even pace.
class SmoothLine {
 public:
  // Needs two points or more. _lengths[i] is the distance from the start to step i, measured in
  // straight bits: 3 points make 20 steps and 21 entries, the first of them 0.
  explicit SmoothLine(std::vector<Vector2> points) : _points(std::move(points)) {
    constexpr int steps = 10;  // that a piece is measured in
    const size_t count = (_points.size() - 1) * steps;
    for (size_t i = 1; i <= count; ++i)
      _lengths.push_back(_lengths.back() + (Point(float(i) / steps) - Point(float(i - 1) / steps)).Length());
  }

  Vector2 At(float share) const {
    const float way = share * _lengths.back();
    // Finds the first entry beyond the way, so the step it ends is longer than zero and can be
    // divided by, even where points coincide. A share outside 0 to 1, as an ease may give, and a
    // line without length end up at the first or last point.
    const size_t step = std::upper_bound(_lengths.begin(), _lengths.end(), way) - _lengths.begin();
    if (step == 0 || step == _lengths.size()) return share <= 0 ? _points.front() : _points.back();
    const float length = _lengths[step] - _lengths[step - 1];
    const float pieces = float(_lengths.size() - 1) / float(_points.size() - 1);
    // Back from distance to place: with lengths of 0, 2 and 6, a way of 3 is a quarter into the
    // second step, so 1.25 steps, or 0.125 of a piece at 10 steps each.
    return Point((float(step - 1) + (way - _lengths[step - 1]) / length) / pieces);
  }

 private:
  Vector2 Point(float place) const {
    // The whole part of the place picks the piece, the rest is t. The last point belongs to the
    // piece before it, with a t of 1, since no piece begins there.
    const int last = int(_points.size()) - 1, piece = std::min(int(place), last - 1);
    const float t = place - float(piece);
    const Vector2 b = _points[piece], c = _points[piece + 1];
    // The curve needs a neighbour on either side. At the ends, one is made up by mirroring the
    // nearer inner point.
    const Vector2 a = piece > 0 ? _points[piece - 1] : b * 2 - c,
                  d = piece + 2 <= last ? _points[piece + 2] : c * 2 - b;
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
  }

  std::vector<Vector2> _points;
  std::vector<float> _lengths = {0};
};

// At least 2, because Punch divides by one less than this.
int SwingCount(const Swing& swing, double seconds) { return std::max(2, int(std::lround(swing.vibrato * seconds))); }

// Out and back, each swing smaller than the one before.
Way Punch(const TweenValue& by, double seconds, const Swing& swing) {
  // Half waves, out and far side in turn: 10 swings a second over 0.4 seconds count 4 and give 3
  // of them, with heights of 1, 2/3 and 1/3.
  const float count = float(SwingCount(swing, seconds) - 1), elasticity = Clamp(swing.elasticity, 0, 1);
  return [=](const TweenValue& from, const TweenValue&, float share) {
    const float number = std::min(std::floor(count * share), count - 1);
    // Halfway through 3 half waves the sine is -1 and the number 1, so the offset is -2/3; an
    // elasticity of 0.5 makes it -1/3. The height changes only where the sine is 0, so nothing
    // jumps. At a share of 1 it is exactly 0, without the rounding error of the sine.
    float offset = share < 1 ? std::sin(Pi * count * share) * (1 - number / count) : 0;
    if (offset < 0) offset *= elasticity;
    TweenValue value = from;
    for (size_t i = 0; i < value.parts.size(); ++i) value.parts[i] += by.parts[i] * offset;
    return value;
  };
}

// Thrown about from side to side, less and less.
std::function<Vector2(float)> Shake(float strength, double seconds, const Swing& swing) {
  // The places are drawn once, when the tween is made, so a repeated shake takes the same course
  // each time.
  const int count = SwingCount(swing, seconds);
  std::vector<Vector2> places = {{0, 0}};
  float direction = Random::Chance(0.5) ? 0 : 180;
  for (int i = 1; i < count; ++i) {
    // With a strength of 10 and a count of 4, the reaches are 10, 7.5 and 5, between a start and
    // an end at zero.
    const float reach = strength * (1 - float(i - 1) / float(count)), angle = direction * Pi / 180;
    places.push_back({std::cos(angle) * reach, std::sin(angle) * reach});
    // Half a turn sends it to the opposite side, give or take the randomness.
    direction += 180 + Random::Between(-swing.randomness, swing.randomness);
  }
  places.push_back({0, 0});
  return [places = std::move(places)](float share) {
    const float place = Clamp(share, 0, 1) * float(places.size() - 1);  // an ease may go too far
    // Stays one short of the last place, so that a share of 1 still has a place after it to mix
    // with.
    const size_t before = std::min(size_t(place), places.size() - 2);
    return Mix(places[before], places[before + 1], place - float(before));
  };
}

}  // namespace

Tween Tween::Alpha(CanvasGroup& group, float to, double seconds) { return Of(group, &CanvasGroup::Alpha, to, seconds); }
Tween Tween::Alpha(Graphic& graphic, float to, double seconds) {
  return Of(graphic, &Graphic::Alpha, &Graphic::SetAlpha, to, seconds);
}
Tween Tween::Colour(Graphic& graphic, const vexmo::Colour& to, double seconds) {
  return Of(graphic, &Graphic::Colour, &Graphic::SetColour, to, seconds);
}

Tween Tween::AnchoredPosition(GameObject& object, const TweenValue& to, double seconds) {
  return Of(object, &RectTransform::AnchoredPosition, to, seconds);
}
Tween Tween::LocalPosition(GameObject& object, const TweenValue& to, double seconds) {
  return Of(object, LocalPositionOf, SetLocalPosition, to, seconds);
}
Tween Tween::Position(GameObject& object, const TweenValue& to, double seconds) {
  return Of(object, PositionOf, SetPosition, to, seconds);
}
Tween Tween::Size(GameObject& object, const TweenValue& to, double seconds) {
  return Of(object, SizeOf, SetSize, to, seconds);
}
Tween Tween::Scale(GameObject& object, const TweenValue& to, double seconds) {
  return Of(object, ScaleOf, SetScale, to, seconds);
}
Tween Tween::Rotation(GameObject& object, const Vector3& to, double seconds) {
  Motion motion = MotionOf(object, RotationOf, SetRotation);
  motion.way = ShortestTurn;
  return Start(std::move(motion), to, seconds);
}
// Mixed straight, not by ShortestTurn, which would reduce 720 degrees to no turn at all. The zeros
// keep the other two axes as they are.
Tween Tween::Turn(GameObject& object, float degrees, double seconds) {
  return Of(object, RotationOf, SetRotation, Vector3{0, 0, degrees}, seconds).Relative();
}

Tween Tween::Path(GameObject& object, std::vector<Vector2> points, double seconds) {
  Motion motion = MotionOf(object, PositionOf, SetPosition);
  // Taken before the points move into the lambda. There must be at least one.
  const Vector2 end = points.back();
  motion.way = [points = std::move(points), line = std::optional<SmoothLine>()](
                   const TweenValue& from, const TweenValue&, float share) mutable {
    // The start is known only once the delay is over, so the line is built with the first call. It
    // is then kept, and repeats follow the same line.
    if (!line) {
      points.insert(points.begin(), from.As<Vector2>());
      line.emplace(std::move(points));
    }
    return TweenValue(Vector3(line->At(share), from.parts[2]));
  };
  return Start(std::move(motion), end, seconds);
}

Tween Tween::Jump(GameObject& object, const Vector2& to, float height, double seconds) {
  Motion motion = MotionOf(object, PositionOf, SetPosition);
  motion.way = [height](const TweenValue& from, const TweenValue& to, float share) {
    const Vector2 flat = Mix(from.As<Vector2>(), to.As<Vector2>(), share);
    // A parabola on top of the straight way, with its full height at the middle: a height of 100
    // gives 75 at a share of 0.25. The third part stays at its start value.
    return TweenValue(flat.x, flat.y + height * 4 * share * (1 - share), from.parts[2]);
  };
  return Start(std::move(motion), to, seconds).Ease(Ease::Linear);
}

Tween Tween::PunchPosition(GameObject& object, const Vector2& by, double seconds, const Swing& swing) {
  Motion motion = MotionOf(object, LocalPositionOf, SetLocalPosition);
  motion.way = Punch(by, seconds, swing);
  // The way ignores the end value of 0. Linear keeps the swings evenly spaced in time.
  return Start(std::move(motion), 0, seconds).Ease(Ease::Linear).Additive();
}
Tween Tween::PunchScale(GameObject& object, const TweenValue& by, double seconds, const Swing& swing) {
  Motion motion = MotionOf(object, ScaleOf, SetScale);
  motion.way = Punch(by, seconds, swing);
  return Start(std::move(motion), 0, seconds).Ease(Ease::Linear).Additive();
}
Tween Tween::PunchRotation(GameObject& object, float degrees, double seconds, const Swing& swing) {
  Motion motion = MotionOf(object, RotationOf, SetRotation);
  motion.way = Punch(Vector3{0, 0, degrees}, seconds, swing);
  return Start(std::move(motion), 0, seconds).Ease(Ease::Linear).Additive();
}

Tween Tween::ShakeScale(GameObject& object, float strength, double seconds, const Swing& swing) {
  Motion motion = MotionOf(object, ScaleOf, SetScale);
  motion.way = [shake = Shake(strength, seconds, swing)](const TweenValue& from, const TweenValue&, float share) {
    const Vector2 off = shake(share);
    // The two axes get different offsets, so the object is stretched as well as resized.
    return TweenValue(from.parts[0] + off.x, from.parts[1] + off.y, from.parts[2]);
  };
  return Start(std::move(motion), 0, seconds).Ease(Ease::Linear).Additive();
}
Tween Tween::ShakeRotation(GameObject& object, float degrees, double seconds, const Swing& swing) {
  Motion motion = MotionOf(object, RotationOf, SetRotation);
  motion.way = [shake = Shake(degrees, seconds, swing)](const TweenValue& from, const TweenValue&, float share) {
    // Only the sideways part is used. As the first direction is 0 or 180 degrees, the first swing
    // has the full strength; later ones lose some of theirs to the randomness.
    return TweenValue(from.parts[0], from.parts[1], from.parts[2] + shake(share).x);
  };
  return Start(std::move(motion), 0, seconds).Ease(Ease::Linear).Additive();
}

}  // namespace vexmo
