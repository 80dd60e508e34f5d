#pragma once

namespace vexmo::services {

// Rises whenever what the player has, or what day it is, may have changed. The stores of `PersistedData` and
// `Predicted` raise it by themselves; so does whoever keeps such a thing elsewhere. Views compare it once a frame: see
// `UIViewController::OnRefresh`.
class StateVersion {
 public:
  static int Current();
  static void Raise();
};

}  // namespace vexmo::services
