#pragma once

#include "services/seams/Seam.h"

namespace vexmo::account {

// Counts where players come from.
class Attribution {
 public:
  virtual ~Attribution() = default;

  virtual void TrackFirstLaunch() = 0;
};

}  // namespace vexmo::account
