#pragma once

#include "services/singletons/PersistentSingleton.h"

namespace vexmo::services {

// Drops what nobody shows any more when the device runs out of memory.
class LowMemoryListener : public PersistentSingleton<LowMemoryListener> {
 public:
  void Awake() override;
  void OnDestroy() override;

 private:
  void OnLowMemory();
};

}  // namespace vexmo::services
