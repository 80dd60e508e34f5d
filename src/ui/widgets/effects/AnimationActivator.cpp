/*
 * Plays a clip for showing or hiding in a routine that waits for its end, frame by frame, and then
 * calls back.
 */
#include "ui/widgets/effects/AnimationActivator.h"

namespace vexmo::ui {

void AnimationActivator::Show(Action<> shown, float) {
  Object().SetActive(true);
  // Ends a routine that still waits; its callback is never called.
  _playing.Stop();
  _playing = StartRoutine(Play(_animClipShow, std::move(shown)), Until::Destroyed);
}

void AnimationActivator::Hide(Action<> hidden, float) {
  // Also taken while a clip plays, as IsActive is false then.
  if (!IsActive()) return Object().SetActive(false);
  _playing.Stop();
  _playing = StartRoutine(Play(_animClipHide, std::move(hidden)));
}

Routine AnimationActivator::Play(ClipRef clip, Action<> done) {
  _animation->Add(clip);
  _animation->Choose(clip->name);
  _animation->Rewind();
  _animation->Play();
  while (_animation->IsPlaying(clip->name)) co_await NextFrame();
  done();
}

const Register<AnimationActivator> registered;

}  // namespace vexmo::ui
