#pragma once

#include "engine/core/Event.h"
#include "services/seams/Seam.h"

namespace vexmo::services {

// The account module, for services that come and go with the player.
class AccountEvents {
 public:
  virtual ~AccountEvents() = default;

  virtual Event<>& LoginSuccess() = 0;
  virtual Event<>& LogoutCompleted() = 0;
};

}  // namespace vexmo::services
