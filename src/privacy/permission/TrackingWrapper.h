#pragma once

#include "privacy/consent/PrivacyManager.h"
#include "privacy/hub/AbstractViewWrapper.h"

namespace vexmo::privacy {

class OverlayBackground;
class TrackingPlateContainer;
class TrackingPopupContainer;

// Asks whether the player may be recognised across apps: by the phone's own question, with a screen of ours before it
// or round it where the server wants one.
class TrackingWrapper : public AbstractViewWrapper {
 public:
  using AuthorizationEvent = Action<platform::AuthorizationStatus>;

  bool ShouldBePresented() const { return _privacyManager->ShouldPresentTracking(); }
  bool HasConsented() const { return _privacyManager->HasConsented(); }
  bool GetFanAdvertiserTrackingEnabledFlag() const { return HasConsented(); }
  void RequestTrackingPermission(AuthorizationEvent answered) const;
  void TrackShouldBePresented(bool) const {}

  void Open(privacy::Language language) override;
  void Open(privacy::Language language, AuthorizationEvent answered);
  // False when the question isn't due: the callback has then had the status as it is.
  bool TryOpen(privacy::Language language, AuthorizationEvent answered = {});
  void UpdateUi();

  void Awake() override;
  void OnEnable() override { UpdateUi(); }

  static constexpr auto Fields() {
    using T = TrackingWrapper;
    return FieldTable(Field("overlay", &T::_overlay), Field("popup", &T::_customPopupContainer),
                      Field("plate", &T::_platePopupContainer), Field("privacyManager", &T::_privacyManager));
  }

 private:
  void HideContainers();
  void OnCustomPopupTrackingOk();
  void ProcessAnswer(platform::AuthorizationStatus status);
  void FinishWith(platform::AuthorizationStatus status);

  Ref<OverlayBackground> _overlay;
  Ref<TrackingPopupContainer> _customPopupContainer;
  Ref<TrackingPlateContainer> _platePopupContainer;
  Ref<PrivacyManager> _privacyManager;
  AuthorizationEvent _authorizationStatusCallback;
  bool _isAsking = false;
};

}  // namespace vexmo::privacy
