#pragma once

#include "ui/views/UIViewController.h"

namespace vexmo::account {
class VexmoPersistedUserState;
}

namespace vexmo::shell {

class ForcedInboxDisplayer;
class FTUEChatOverlay;
class StartupPopupManager;

// What meets the player on the home page: the host's greeting the first time, later one popup at most.
// Switched off, it leaves the page quiet.
class HomeArrival : public Component {
 public:
  void ShowFTUEChatOverlay();
  void StartPopupFlow() { _isFlowDue = true; }  // as soon as no loader covers the page
  void CancelPopupFlow() { _isFlowDue = false; }

  void Update() override;

  static constexpr auto Fields() {
    using A = HomeArrival;
    return FieldTable(Field("page", &A::_page), Field("userState", &A::_userState),
                      Field("greeting", &A::_ftueOverlayTemplate), Field("forcedInbox", &A::_forcedInboxDisplayer),
                      Field("startupPopups", &A::_startupPopupManager));
  }

 private:
  bool IsHomeInFront() const;
  void TryShowForcedMessagePopup();
  void OnTrackingPermissionAsked(bool wasAsked);
  void TryShowDailyRewardPopup();
  void OnDailyRewardClosed(bool wasTaken);
  void OnFTUECompleted(float);
  void DisableSwipes(bool isDisabled);

  Ref<ui::UIViewController> _page;
  Ref<account::VexmoPersistedUserState> _userState;
  Ref<FTUEChatOverlay> _ftueOverlayTemplate;
  Ref<ForcedInboxDisplayer> _forcedInboxDisplayer;
  Ref<StartupPopupManager> _startupPopupManager;

  Ref<FTUEChatOverlay> _ftueOverlay;
  bool _isFlowDue = false;
};

}  // namespace vexmo::shell
