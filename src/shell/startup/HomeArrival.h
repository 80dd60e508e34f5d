#pragma once

#include "ui/views/UIViewController.h"

namespace vexmo::account {
class VexmoPersistedUserState;
}

namespace vexmo::shell {

class ForcedInboxDisplayer;
class FTUEChatOverlay;
class HomeViewScroller;
class StartupPopupManager;

// What meets the player on the home page: the host's greeting the first time, later the open duels and one popup
// at most. Switched off, it leaves the page quiet.
class HomeArrival : public Component {
 public:
  void StartPopupFlow();       // waits until the page is in front
  void BringDuelsIntoSight();  // before the page is uncovered
  void CancelPopupFlow() { StopRoutines(); }
  bool IsGreetingDue() const;

  void Start() override;
  void LateUpdate() override;

  static constexpr auto Fields() {
    using A = HomeArrival;
    return FieldTable(Field("page", &A::_page), Field("list", &A::_list), Field("userState", &A::_userState),
                      Field("greeting", &A::_ftueOverlayTemplate), Field("forcedInbox", &A::_forcedInboxDisplayer),
                      Field("startupPopups", &A::_startupPopupManager));
  }

 private:
  Routine Arrive();
  bool IsInSight() const;
  bool IsAwaited() const;
  void OnListRebuilt();
  void OnTrackingPermissionAsked(bool wasAsked);
  void TryShowForcedMessagePopup();
  void TryShowStartupPopup();
  void OnSettingsLoaded();
  void TryShowDailyRewardPopup();
  void OnDailyRewardClosed(bool wasTaken);
  void ShowFTUEChatOverlay();
  void OnFTUECompleted(float);

  Ref<ui::UIViewController> _page;
  Ref<HomeViewScroller> _list;
  Ref<account::VexmoPersistedUserState> _userState;
  Ref<FTUEChatOverlay> _ftueOverlayTemplate;
  Ref<ForcedInboxDisplayer> _forcedInboxDisplayer;
  Ref<StartupPopupManager> _startupPopupManager;

  bool _isFirstVisit = true, _hasTriedStartupPopups = false;
  bool _isPlacing = false;  // the list stands where the player shall find it
};

}  // namespace vexmo::shell
