#pragma once

#include "services/seams/Seam.h"

namespace vexmo::services {

// What the player has chosen in the settings, as the account module keeps it.
class GameSettings {
 public:
  virtual ~GameSettings() = default;

  virtual bool IsSfxEnabled() const = 0;
};

}  // namespace vexmo::services
