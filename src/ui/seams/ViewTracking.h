#pragma once

#include <string>

#include "services/seams/Seam.h"

namespace vexmo::ui {

// Counts what players look at.
class ViewTracking {
 public:
  virtual ~ViewTracking() = default;
  virtual void TrackGuiShown(const std::string& view, const std::string& viewData) = 0;
};

}  // namespace vexmo::ui
