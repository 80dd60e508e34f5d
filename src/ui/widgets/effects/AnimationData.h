#pragma once

#include "engine/motion/Tween.h"

namespace vexmo::ui {

// How one part of a view comes and goes: scaled, faded, or both.
struct AnimationData {
  Ref<GameObject> ScaleTarget;
  Ref<CanvasGroup> FadeTarget;
  float Duration = 0.25f;
  vexmo::Ease Ease = vexmo::Ease::InOutCubic;
  float Overshoot = 1;  // or amplitude
  float Period = 1;
  float Delay = 0;

  Tween ScaleTween;
  Tween FadeTween;

  float End() const { return Delay + Duration; }
  void ScaleTo(float scale);
  void FadeTo(float alpha);
  void Stop();

  static constexpr auto Fields() {
    using D = AnimationData;
    return FieldTable(Optional("scale", &D::ScaleTarget), Optional("fade", &D::FadeTarget),
                      Field("duration", &D::Duration), Field("ease", &D::Ease), Field("overshoot", &D::Overshoot),
                      Field("period", &D::Period), Field("delay", &D::Delay));
  }
};

}  // namespace vexmo::ui
