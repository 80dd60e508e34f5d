#pragma once

#include "engine/canvas/ColourGradient.h"
#include "engine/canvas/Image.h"
#include "questions/timer/TimerUI.h"

namespace vexmo::questions {

// A bar that gets shorter. Its round end shrinks to a point at last.
class TimerUIBar : public TimerUI {
 public:
  void UpdateTimer(float normalizedTime) override;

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

}  // namespace vexmo::questions
