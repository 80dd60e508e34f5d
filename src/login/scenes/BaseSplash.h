#pragma once

#include "engine/objects/Component.h"

namespace vexmo::login {

// Puts the picture that greets the player before everything else.
class BaseSplash : public Component {
 public:
  void Start() override;
};

}  // namespace vexmo::login
