#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::ui {

// Keeps a popup below the notch.
class PopupLayerViewSafeArea : public Component {
 public:
  void Start() override;
};

}  // namespace vexmo::ui
