#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo {

// Looks at the canvas. A world without any is always seen; one whose cameras are all off shows a plain screen.
class Camera : public Component {
 public:
  static bool IsAnythingSeen();
  static Camera* Main();

  void Awake() override;
  void OnDestroy() override;
};

}  // namespace vexmo
