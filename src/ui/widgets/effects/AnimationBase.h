#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

class AnimationBase : public Component {
 public:
  virtual void TestAnimation() {}  // for one that can be tried out on its own
};

}  // namespace vexmo::ui
