#pragma once

#include "engine/objects/GameObject.h"
#include "services/seams/Seam.h"

namespace vexmo::ui {

// The consent and help centre covers everything, and has a back key of its own.
class ConsentCentre {
 public:
  virtual ~ConsentCentre() = default;
  virtual bool IsOpen() const = 0;
  virtual GameObject* Page() const = 0;  // that can be used in it, none while it is closed
};

}  // namespace vexmo::ui
