#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

// The line under the chosen section, which slides to the next one.
class SectionMarker : public Component {
 public:
  void MoveTo(float x);  // in the world
  void SetPosition(float x);

  static constexpr auto Fields() { return FieldTable(Field("reactionTime", &SectionMarker::_reactionTime)); }

 private:
  float _reactionTime = 0.25f;
};

}  // namespace vexmo::ui
