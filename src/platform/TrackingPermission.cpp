/*
 * Answers every request for tracking with Authorized, and does so before Request returns, so a
 * caller must be ready for the answer during its own call.
 */
#include "platform/TrackingPermission.h"

namespace vexmo::platform {

namespace {
class AlwaysAllowed : public TrackingPermission {
 public:
  AuthorizationStatus GetStatus() override { return AuthorizationStatus::Authorized; }
  void Request(Action<AuthorizationStatus> answered) override { answered(GetStatus()); }
};
}  // namespace

std::unique_ptr<TrackingPermission> TrackingPermission::Make() { return std::make_unique<AlwaysAllowed>(); }

}  // namespace vexmo::platform
