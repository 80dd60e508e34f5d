#pragma once

#include "engine/objects/Component.h"

namespace vexmo::ui {

// Keeps its object drawn above its siblings.
class KeepAsLastSibling : public Component {
 public:
  void OnEnable() override { Object().MoveToFront(); }
};

}  // namespace vexmo::ui
