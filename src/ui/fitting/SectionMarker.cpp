#include "ui/fitting/SectionMarker.h"

#include "engine/motion/Tween.h"

namespace vexmo::ui {

const RegisterComponent<SectionMarker> sectionMarker("SectionMarker");

void SectionMarker::MoveTo(float x) {
  Tween::StopAllOf(Object());
  Tween::Position(Object(), OnlyX(x), _reactionTime);
}

void SectionMarker::SetPosition(float x) { Transform().SetPosition({x, Transform().Position().y, 0}); }

}  // namespace vexmo::ui
