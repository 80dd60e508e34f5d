#include <numbers>

#include "engine/canvas/ColourGradient.h"
#include "engine/canvas/Image.h"
#include "questions/timer/TimerUI.h"

namespace vexmo::questions {

namespace {

constexpr float AlarmSwings = 12;
constexpr float AlarmDegrees = 18;
constexpr float AlarmGrowth = 0.25f;

}  // namespace

// A bar that gets shorter. Its round end shrinks to a point at last.
class TimerUIBar : public TimerUI {
 public:
  void UpdateTimer(float normalizedTime) override {
    _timerBarFillImage->SetColour(_gradient.At(normalizedTime));

    RectTransform& fill = _timerBarFillImage->Transform();
    const Vector2 room = fill.ParentRect().Size();
    const float width = room.x * normalizedTime;
    const float end = width < room.y ? std::max(width, 0.f) / room.y : 1;
    const float scale = end * end * (3 - 2 * end);
    // By its anchors, so that it keeps its share when the window gets another size.
    fill.AnchorMax.x = end < 1 ? 0 : normalizedTime;
    fill.SetOffsets({0, 0}, {end < 1 ? room.y : 0, 0});
    fill.Scale = {scale, scale, 1};

    if (!_alarm) return;
    const float urgency = std::max(0.f, 1 - normalizedTime / _alarmBelow);
    const float swing = std::sin(urgency * AlarmSwings * 2 * std::numbers::pi_v<float>);
    _alarm->Transform.Rotation.z = AlarmDegrees * swing;
    const float beat = 1 + AlarmGrowth * swing * swing;
    _alarm->Transform.Scale = {beat, beat, 1};
  }

  static constexpr auto Fields() {
    using B = TimerUIBar;
    return FieldTable(Field("fill", &B::_timerBarFillImage), Field("gradient", &B::_gradient),
                      Optional("alarm", &B::_alarm), Field("alarmBelow", &B::_alarmBelow));
  }

 private:
  Ref<Image> _timerBarFillImage;
  ColourGradient _gradient;  // by the time left
  Ref<GameObject> _alarm;    // rocks and beats while the time runs out
  float _alarmBelow = 0.25f;
};

const Register<TimerUIBar> registered;

}  // namespace vexmo::questions
