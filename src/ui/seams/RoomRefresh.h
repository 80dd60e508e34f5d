#pragma once

#include "services/seams/Seam.h"

namespace vexmo::ui {

// Fetches the player's duels anew.
class RoomRefresh {
 public:
  virtual ~RoomRefresh() = default;
  virtual void Refresh(bool force) = 0;  // else what came a moment ago is good enough
};

}  // namespace vexmo::ui
