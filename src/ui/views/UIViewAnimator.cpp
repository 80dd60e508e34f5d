/*
 * Plays clips and reports their end by timer, not by asking the player: each play stores its
 * callback, restarts the player and schedules a call for the clip's length. CallWhenDone first
 * cancels the calls still pending, so show, hide and custom clips share one slot. CompleteTemplate
 * has to run before, as it provides the player that Restart uses.
 */
#include "ui/views/UIViewAnimator.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/core/Log.h"

namespace vexmo::ui {

namespace {
// Nobody is told of a hide before its last frame has been seen.
constexpr double AfterHide = 0.1;
}  // namespace

// The clips of displayers fade the whole view.
void UIViewAnimator::CompleteTemplate() {
  if (!GetComponent<CanvasGroup>()) Object().AddComponent<CanvasGroup>();
  if (!_animation) _animation = GetComponent<ClipPlayer>();
  if (!_animation) _animation = Object().AddComponent<ClipPlayer>();
}

void UIViewAnimator::PlayAnimationShow(ClipRef clip, Action<> onComplete) {
  if (_overrideAnimationShow) clip = _overrideAnimationShow;
  // Comes after the override and so beats it; the exchange clears the flag, which makes it last
  // for one show.
  if (std::exchange(_runCloneAnimationShowOnce, false)) clip = _cloneAnimationShow;
  if (!clip) {
    _showCompleteDelegate = nullptr;
    return onComplete();
  }
  _showCompleteDelegate = std::move(onComplete);
  Restart(clip);
  _showEnd = CallWhenDone(clip->length, &UIViewAnimator::_showCompleteDelegate);
}

void UIViewAnimator::PlayAnimationHide(ClipRef clip, Action<> onComplete) {
  if (_overrideAnimationHide) clip = _overrideAnimationHide;
  if (std::exchange(_runCloneAnimationHideOnce, false)) clip = _cloneAnimationHide;
  if (!clip) {
    _hideCompleteDelegate = nullptr;
    return onComplete();
  }
  _hideCompleteDelegate = std::move(onComplete);
  Restart(clip);
  // A clip of 0.5 seconds is reported after 0.6.
  _hideEnd = CallWhenDone(clip->length + AfterHide, &UIViewAnimator::_hideCompleteDelegate);
}

// Needs a clip: unlike show and hide, it has no path for none.
void UIViewAnimator::PlayCustomAnimation(const ClipRef& clip, Action<> onComplete) {
  _customAnimationDelegate = std::move(onComplete);
  Restart(clip);
  CallWhenDone(clip->length, &UIViewAnimator::_customAnimationDelegate);
}

void UIViewAnimator::Restart(const ClipRef& clip) {
  _animation->Stop();
  _animation->Add(clip);
  _animation->Play(clip->name);
}

DelayedCall UIViewAnimator::CallWhenDone(double seconds, Action<> UIViewAnimator::*callback) {
  CancelDelayedCalls();
  // The member is emptied before the callback runs, so a callback that starts another animation
  // does not have its new delegate wiped afterwards.
  return CallAfter(seconds, [this, callback] { std::exchange(this->*callback, nullptr)(); });
}

void UIViewAnimator::PlayAnimationWithDelay(const std::string& name, float delay) {
  StartRoutine(PlayLater(name, delay));
}

// The name is taken by value because the routine outlives the caller's string.
Routine UIViewAnimator::PlayLater(std::string name, float delay) {
  Seconds wait{delay};
  co_await wait;
  _animation->Play(name);
}

void UIViewAnimator::EnableRunCloneAnimationShowOnce() {
  // With the flag set and no clip, the next show would lose the displayer's clip too.
  if (!_cloneAnimationShow) return Log::Error("Enabling clone animation show, but the cloneAnimationShow is null.");
  _runCloneAnimationShowOnce = true;
}

void UIViewAnimator::EnableRunCloneAnimationHideOnce() {
  if (!_cloneAnimationHide) return Log::Error("Enabling clone animation hide, but the cloneAnimationHide is null.");
  _runCloneAnimationHideOnce = true;
}

const Register<UIViewAnimator> registered;

}  // namespace vexmo::ui
