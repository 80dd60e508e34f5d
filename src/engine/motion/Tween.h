#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <string>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Graphic.h"
#include "engine/core/Routine.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Ease.h"
#include "engine/motion/TweenValue.h"

namespace vexmo {

// How a punch or shake swings: `vibrato` swings a second; with an elasticity of 0 it never swings to the far side.
struct Swing {
  float vibrato = 10;
  float elasticity = 1;
  float randomness = 90;  // of a shake: degrees by which its direction varies
};

// Changes a value over time. It starts with the next frame, reads its start value when its delay is over, and ends
// silently, without completing, when what it moves is gone.
//   Tween::Alpha(*_group, 0, 0.35).Ease(Ease::InOutCubic).Delay(0.1).OnComplete({this, &ShopView::Close});
// A tween of no length is applied at once and completes with the next frame. Copies name the same tween.
class Tween {
 public:
  Tween() = default;

  static Tween Alpha(CanvasGroup& group, float to, double seconds);
  static Tween Alpha(Graphic& graphic, float to, double seconds);
  static Tween Colour(Graphic& graphic, const vexmo::Colour& to, double seconds);

  static Tween AnchoredPosition(GameObject& object, const TweenValue& to, double seconds);
  static Tween LocalPosition(GameObject& object, const TweenValue& to, double seconds);
  static Tween Position(GameObject& object, const TweenValue& to, double seconds);  // in the world
  static Tween Size(GameObject& object, const TweenValue& to, double seconds);
  static Tween Scale(GameObject& object, const TweenValue& to, double seconds);
  static Tween Rotation(GameObject& object, const Vector3& to, double seconds);  // the shortest way
  static Tween Turn(GameObject& object, float degrees, double seconds);          // by so much, full turns and all

  // Through points of the world, in a smooth curve from where it is.
  static Tween Path(GameObject& object, std::vector<Vector2> points, double seconds);
  static Tween Jump(GameObject& object, const Vector2& to, float height, double seconds);

  // Out of place and back again.
  static Tween PunchPosition(GameObject& object, const Vector2& by, double seconds, const Swing& swing = {});
  static Tween PunchScale(GameObject& object, const TweenValue& by, double seconds, const Swing& swing = {});
  static Tween PunchRotation(GameObject& object, float degrees, double seconds, const Swing& swing = {});
  static Tween ShakeScale(GameObject& object, float strength, double seconds, const Swing& swing = {});
  static Tween ShakeRotation(GameObject& object, float degrees, double seconds, const Swing& swing = {});

  // Any number: Tween::Value(this, 0, coins, 0.6, &Counter::Show).
  template <class T, class Call>
  static Tween Value(T* owner, float from, float to, double seconds, Call call) {
    const Action<float> show(owner, call);
    return Start({{owner, [show](const TweenValue& value) { show(value.parts[0]); }}, nullptr}, to, seconds, from);
  }
  // Any other member of a component or rectangle: Tween::Of(*_element, &LayoutElement::MinSize, 0, 0.3).
  template <class T, class Class, class V>
  static Tween Of(T& target, V Class::*member, const TweenValue& to, double seconds) {
    const auto part = [member](T& target) -> V& {
      if constexpr (std::is_same_v<Class, RectTransform>)
        return target.Transform.*member;
      else
        return target.*member;
    };
    const auto set = [part](T& target, const V& value) { part(target) = value; };
    return Of(target, part, set, to, seconds);
  }
  // Through its getter and setter: Tween::Of(*_scroll, &ScrollView::Position, &ScrollView::SetPosition, 1, 0.5).
  template <class T, class Get, class Set>
  static Tween Of(T& target, Get get, Set set, const TweenValue& to, double seconds) {
    return Start(MotionOf(target, get, set), to, seconds);
  }

  // Several as one, with one completion. What they were told before stays; the clock is the group's.
  static Tween InOrder(std::initializer_list<Tween> tweens) { return Join(tweens, true); }
  static Tween Together(std::initializer_list<Tween> tweens) { return Join(tweens, false); }
  static Tween Wait(double seconds);  // between others

  Tween& Ease(const vexmo::Ease& ease);
  Tween& Ease(Curve curve);
  Tween& Delay(double seconds);
  Tween& From(const TweenValue& from);  // shown at once, even before the delay
  Tween& Relative();                    // the end value counts from the start value
  Tween& Additive();                    // relative, and on top of whatever else moves the same property
  Tween& InWholeUnits();
  Tween& Unscaled();                  // keeps to the player's watch
  Tween& Repeat(int times = 0);       // from the start; 0: for ever
  Tween& BackAndForth(int ways = 0);  // an odd number ends at the end value; not for groups
  Tween& OnStart(Action<> call);      // once the delay is over
  Tween& OnUpdate(Action<> call);
  Tween& OnComplete(Action<> call);

  bool IsRunning() const;  // or waiting, or paused
  void Stop();             // where it is, without completing
  void Complete();         // jumps to the end value and completes
  void Pause();
  void Resume();

  // All without completing. A tween belongs to the object, graphic, group or owner that it was made with.
  static void StopAllOf(const Owner& target);
  static void StopAll();

  static void Step(const Frame& frame);  // the engine, once a frame

 private:
  struct Motion {
    Action<const TweenValue&> set;
    std::function<TweenValue()> get;  // none when the start value is given
    std::function<TweenValue(const TweenValue& from, const TweenValue& to, float share)> way;  // none: straight
  };
  struct State;

  template <class T, class Get, class Set>
  static Motion MotionOf(T& target, Get get, Set set) {
    using V = std::remove_cvref_t<std::invoke_result_t<Get, T&>>;
    T* const owner = &target;
    return {{owner, [=](const TweenValue& value) { std::invoke(set, *owner, value.As<V>()); }},
            [=] { return TweenValue(std::invoke(get, *owner)); }};
  }
  static Tween Start(Motion motion, const TweenValue& to, double seconds, std::optional<TweenValue> from = {});
  static Tween Join(std::initializer_list<Tween> tweens, bool isInOrder);
  template <class Change>
  Tween& Set(Change change);

  std::shared_ptr<State> _state;
};

// In a routine: co_await Tween::Alpha(*_group, 1, 0.3);
inline auto operator co_await(Tween tween) {
  struct Wait {
    Tween tween;
    bool await_ready() const { return !tween.IsRunning(); }
    void await_suspend(Routine::Handle waiting) {
      waiting.promise().isReady = [this](const Frame&) { return !tween.IsRunning(); };
    }
    void await_resume() const {}
  };
  return Wait{std::move(tween)};
}

}  // namespace vexmo
