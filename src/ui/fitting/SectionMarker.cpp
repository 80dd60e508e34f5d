/*
 * Moves the marker along x, by a tween or at once. MoveTo stops a running tween first, so that two
 * don't pull at it.
 */
#include "ui/fitting/SectionMarker.h"

#include "engine/motion/Tween.h"

namespace vexmo::ui {

void SectionMarker::MoveTo(float x) {
  Tween::StopAllOf(Object());
  Tween::Position(Object(), OnlyX(x), _reactionTime);
}

void SectionMarker::SetPosition(float x) { Transform().SetPosition({x, Transform().Position().y, 0}); }

const Register<SectionMarker> registered;

}  // namespace vexmo::ui
