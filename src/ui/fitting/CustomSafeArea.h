#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

// Fills its parent but for a strip at the top, as high as what is cut off at the bottom of the screen.
class CustomSafeArea : public Component {
 public:
  void Start() override;
};

}  // namespace vexmo::ui
