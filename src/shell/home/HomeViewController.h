#pragma once

#include "shell/home/HomeViewScroller.h"
#include "ui/lists/BaseScrollerViewController.h"
#include "ui/overlays/LoadingOverlay.h"

namespace vexmo::account {
class VexmoPersistedUserData;
class VexmoPersistedUserState;
}  // namespace vexmo::account

namespace vexmo::shell {

class HomeArrival;

// The page on which the player arrives. Whatever changes only asks for a rebuild, and the next frame does it once.
class HomeViewController : public ui::BaseScrollerViewController<HomeViewModel, HomeViewScroller> {
 public:
  void SetModel(const ui::ViewModelRef&) override {}
  void NavBarTappedWhenActive() override;
  std::unique_ptr<ui::IUnreadDataHandle> GetUnreadHandle() override;

  void UpdateUi() { _isUpdatePending = true; }

  void Awake() override;
  void Start() override;
  void Update() override;
  void OnDisable() override;

  static constexpr auto Fields() {
    using H = HomeViewController;
    return ExtendFields<BaseScrollerViewController>(
        Field("arrival", &H::_arrival), Field("userState", &H::_userState), Field("userData", &H::_userData),
        Field("loaderCooldownMinutes", &H::_fullScreenLoaderCooldownMinutes));
  }

 private:
  void WillShow();
  void Shown();
  void Hiding();
  void Welcome();
  Routine CompleteGameStart();
  void OnDidStart();
  void OnRefreshEnded();
  void OnPauseApp() { _scroller->ResetVelocity(); }
  void OnResumeApp();
  void OnPageChanged(ui::UIViewController* page);
  void OnGameViewChanged(bool isInGame);
  void OnPopupLayerClosed();

  bool IsRefreshing() const;
  bool IsOnboarded() const;
  void TrySetLoadingIndicatorFullscreenActive(bool isActive);
  void TryHideLoader();
  void AnnounceLoading();
  void EndSilence();
  void ShowAccessibilityNotification(bool show);
  void ReconnectToSocialNetwork();
  bool HasSocialLink() const;

  Ref<HomeArrival> _arrival;
  Ref<account::VexmoPersistedUserState> _userState;
  Ref<account::VexmoPersistedUserData> _userData;
  double _fullScreenLoaderCooldownMinutes = 5;

  std::optional<ui::LoadingOverlay> _loader;
  DelayedCall _silence;  // of the screen reader, while the page loads
  bool _showingLoader = false;
  bool _loginLoader = false;  // the cover that the login left over the game is still to be lifted
  bool _isUpdatePending = false;
};

}  // namespace vexmo::shell
