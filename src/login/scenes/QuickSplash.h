#pragma once

#include "engine/objects/Component.h"

namespace vexmo::login {

// Loads the login scene behind the splash screen's picture.
class QuickSplash : public Component {
 public:
  void Start() override;
};

}  // namespace vexmo::login
