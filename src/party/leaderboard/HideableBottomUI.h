#pragma once

#include "engine/objects/Component.h"

namespace vexmo::party {

// A bar of buttons, anchored to the bottom edge, that slides in and out.
class HideableBottomUI : public Component {
 public:
  void SetStatus(bool hidden, bool animated, float bottomOffset = 0);  // the offset counts only without animation
};

}  // namespace vexmo::party
