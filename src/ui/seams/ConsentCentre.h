#pragma once

#include "services/seams/Seam.h"

namespace vexmo::ui {

// The consent and help centre covers everything, and has a back key of its own.
class ConsentCentre {
 public:
  virtual ~ConsentCentre() = default;
  virtual bool IsOpen() const = 0;
};

}  // namespace vexmo::ui
