#pragma once

#include <string>

#include "engine/core/Event.h"
#include "services/seams/Seam.h"

namespace vexmo::services {

// The player's account, as the account module keeps it.
class Account {
 public:
  virtual ~Account() = default;

  virtual bool HasLocalUserData() const = 0;  // a record is stored on this device
  virtual std::string GetLocale() const = 0;  // the one in that record, such as "sv_SE"; may be empty
  virtual Event<>& OnLoginSuccess() = 0;      // after the module's own steps
  virtual Event<>& OnLogoutCompleted() = 0;
};

}  // namespace vexmo::services
