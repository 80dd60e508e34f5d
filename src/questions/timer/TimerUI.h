#pragma once

#include "engine/canvas/ColourGradient.h"
#include "engine/canvas/Image.h"

namespace vexmo::questions {

// Shows how much of a question's time is left, from 1 down to 0.
class TimerUI : public Component {
 public:
  virtual void ResetUI() { UpdateTimer(1); }
  virtual void UpdateTimer(float normalizedTime) = 0;
};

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
  Ref<GameObject> _alarm;    // rocks while the time runs out
  float _alarmBelow = 0.25f;
};

class TimerUICircle : public TimerUI {
 public:
  void UpdateTimer(float normalizedTime) override { _image->SetFillAmount(normalizedTime); }

  static constexpr auto Fields() { return FieldTable(Field("image", &TimerUICircle::_image)); }

 private:
  Ref<Image> _image;
};

}  // namespace vexmo::questions
