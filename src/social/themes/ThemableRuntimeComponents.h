#pragma once

#include "engine/objects/ComponentClass.h"

namespace vexmo::social {

// Stands above parts of a themed view that are made while it is shown.
class ThemableRuntimeComponents : public Component {
 public:
  void OnComponentsInstatiated();  // hands them to the nearest themed view above
};

}  // namespace vexmo::social
