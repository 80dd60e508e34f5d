#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::services {

// Runs what debug options start; unlike a RoutineRunner it begins anew when its object is gone.
class RoutineManager : public Component {
 public:
  static RoutineHandle Start(Routine routine);

  void Awake() override { Object().KeepAcrossScenes(); }
};

}  // namespace vexmo::services
