#pragma once

#include "backend/VantorMethods.h"
#include "shell/push/TrackingPermissionConfig.h"

namespace vexmo::shell {

enum class TrackingPermissionContext { HomeView, ClassicDuel, ArenaRV };
enum class PushPermissionContext { HomeView, ClassicDuel, Arena, Live };

// Chooses the moments at which the player is asked about tracking and about pushes.
class PermissionsMethods : public backend::VantorMethods {
 public:
  static PermissionsMethods* Instance();  // none without a hub

  // `done` always comes, with whether the player was asked.
  void TryAskForTrackingPermission(TrackingPermissionContext context, Action<bool> done = {}, int roundIndex = 0) const;
  static bool CanShowTrackingPermissionPopup(TrackingPermissionContext context, const TrackingPermissionConfig& config,
                                             int roundIndex);

  // True when the popup is due; it is left out if another one shows after the delay. `done` hears whether it showed,
  // but doesn't come in every case.
  bool TryAskForPushPermission(PushPermissionContext context, double delay, Action<bool> done = {},
                               const std::string& opponentName = {}) const;
  bool CanShowPushPermissionPopup(PushPermissionContext context) const;
  bool PushPermissionPopupViewedOrEnabled() const;
  static std::string GetPopupBodyForPushContext(PushPermissionContext context, const std::string& opponentName);

  static int DaysSinceFirstPlayDate();

  void Init(const backend::VantorMethodsParams& params) override;
};

}  // namespace vexmo::shell
