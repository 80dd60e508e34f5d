#pragma once

#include "engine/core/Function.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

enum class AuthorizationStatus { Unknown, Authorized, Denied, NotDetermined, Restricted };

// Whether the player lets apps be recognised across the phone. A desktop doesn't ask: it is allowed.
class TrackingPermission : public Replaceable<TrackingPermission> {
 public:
  virtual AuthorizationStatus GetStatus() = 0;
  virtual void Request(Action<AuthorizationStatus> answered) = 0;

  static std::unique_ptr<TrackingPermission> Make();
};

}  // namespace vexmo::platform
