/*
 * Shows an object by growing and fading in one list of parts, and hides it by shrinking and fading
 * out another. Either way a delayed call, timed by the part that ends last, tells the caller; when
 * hiding, it switches the object off before that.
 */
#include "ui/widgets/effects/ShowHideAnimation.h"

namespace vexmo::ui {

namespace {

// An empty list gives 0, so the call timed by it has nothing to wait for.
float LongestOf(const std::vector<AnimationData>& parts) {
  float longest = 0;
  for (const AnimationData& part : parts) longest = std::max(longest, part.End());
  return longest;
}

}  // namespace

void AnimationData::ScaleTo(float scale) {
  // Stopped first, so that an earlier tween and the new one don't pull at the same scale.
  ScaleTween.Stop();
  if (!ScaleTarget) return;
  ScaleTween = Tween::Scale(*ScaleTarget, scale, Duration).Ease(Ease.Swinging(Overshoot, Period)).Delay(Delay);
}

void AnimationData::FadeTo(float alpha) {
  FadeTween.Stop();
  if (FadeTarget) FadeTween = Tween::Alpha(*FadeTarget, alpha, Duration).Ease(Ease).Delay(Delay);
}

void AnimationData::Stop() {
  ScaleTween.Stop();
  FadeTween.Stop();
}

DelayedCall ShowHideAnimation::Show(Action<> shown) {
  Object().SetActive(true);
  for (AnimationData& part : _show) {
    // Puts the part back to nothing, so a repeated Show grows it from 0 again and not from where
    // it stands.
    if (part.ScaleTarget) part.ScaleTarget->Transform.Scale = {0, 0, 0};
    part.ScaleTo(1);
    if (part.FadeTarget) part.FadeTarget->Alpha = 0;
    part.FadeTo(1);
  }
  _delayShow.Cancel();
  return _delayShow = DelayedCall::After(LongestOf(_show), std::move(shown));
}

void ShowHideAnimation::Hide(float delay, Action<> hidden) {
  // Cancels both stages of an earlier Hide, so only the latest one is still due.
  _delayHide1.Cancel();
  _delayHide2.Cancel();
  _delayHide1 = CallAfter(delay, [this, hidden] { HideParts(hidden); });
}

void ShowHideAnimation::HideParts(Action<> hidden) {
  for (AnimationData& part : _hide) {
    part.ScaleTo(0);
    part.FadeTo(0);
  }
  // With parts that end at 0.2 and 0.5, the object stays on until 0.5, when the last has gone.
  _delayHide2 = CallAfter(LongestOf(_hide), [this, hidden] {
    Object().SetActive(false);
    hidden();
  });
}

void ShowHideAnimation::OnDestroy() {
  for (auto* parts : {&_show, &_hide})
    for (AnimationData& part : *parts) part.Stop();
}

const Register<ShowHideAnimation> registered;

}  // namespace vexmo::ui
