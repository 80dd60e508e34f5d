/*
 * Runs the tracking question from opening to answer. Open stores the callback and picks one of
 * three ways: ask at once with no screen, show the plate and ask, or show the popup and wait for
 * its button. ProcessAnswer reports the result and calls back; FinishWith does the same and then
 * closes the screen.
 */
#include "privacy/permission/TrackingWrapper.h"

#include "engine/core/Guarded.h"
#include "privacy/elements/OverlayBackground.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/permission/TrackingPlateContainer.h"
#include "privacy/permission/TrackingPopupContainer.h"

namespace vexmo::privacy {

using platform::AuthorizationStatus;

void TrackingWrapper::Awake() {
  _customPopupContainer->OnApproved.Add({this, &TrackingWrapper::OnCustomPopupTrackingOk});
  // Settings that arrive while the screen is open are applied at once; OnEnable covers those that
  // came before.
  _privacyManager->OnServerSettingsReceived.Add({this, &TrackingWrapper::UpdateUi});
}

void TrackingWrapper::RequestTrackingPermission(AuthorizationEvent answered) const {
  _privacyManager->RequestTrackingPermission(std::move(answered));
}

void TrackingWrapper::UpdateUi() {
  const IdfaOptInConfig& config = _privacyManager->IdfaOptInRemoteConfig();
  _overlay->SetColor(config.overlay.GetColor());
  // Language is an inherited member here, which is why the signatures spell the type as
  // privacy::Language.
  _platePopupContainer->UpdateUi(config, Language);
  _customPopupContainer->UpdateUi(config, Language);
}

// Opens the screen alone; it neither shows a container nor asks the question.
void TrackingWrapper::Open(privacy::Language language) {
  AbstractViewWrapper::Open(language);
  ZephCenter::TriggerEvent({"tracking_view", ZephCenterEventType::Interaction});
}

void TrackingWrapper::Open(privacy::Language language, AuthorizationEvent answered) {
  _authorizationStatusCallback = std::move(answered);
  // Lets the popup's button work again after an earlier round.
  _isAsking = false;
  HideContainers();
  const IdfaPopupType type = _privacyManager->IdfaPopupType();
  // No screen was opened, so the answer goes to ProcessAnswer and nothing needs closing.
  if (type == IdfaPopupType::OnlyNative) return RequestTrackingPermission({this, &TrackingWrapper::ProcessAnswer});

  Open(language);
  if (type == IdfaPopupType::Plate) {
    ZephCenter::TrackCustomEvent("IdfaLumePlateShow");
    // The plate is switched on before the request so that it already stands there when the
    // question appears.
    _platePopupContainer->Object().SetActive(true);
    RequestTrackingPermission({this, &TrackingWrapper::FinishWith});
  } else {
    ZephCenter::TrackCustomEvent("IdfaLumeShow");
    _customPopupContainer->Object().SetActive(true);
  }
}

bool TrackingWrapper::TryOpen(privacy::Language language, AuthorizationEvent answered) {
  if (!ShouldBePresented()) {
    answered(_privacyManager->GetTrackingStatus());
    return false;
  }
  Open(language, std::move(answered));
  return true;
}

void TrackingWrapper::HideContainers() {
  _customPopupContainer->Object().SetActive(false);
  _platePopupContainer->Object().SetActive(false);
}

void TrackingWrapper::OnCustomPopupTrackingOk() {
  // The exchange returns the old value, so the first click asks and later ones do nothing until
  // the next Open with a callback.
  if (!std::exchange(_isAsking, true)) RequestTrackingPermission({this, &TrackingWrapper::FinishWith});
}

void TrackingWrapper::ProcessAnswer(AuthorizationStatus status) {
  // The status value is the index, so the order must match the enum's: a value of 2 sends
  // "IdfaNativeDeny". A value of 5 or more sends just the show event.
  constexpr std::array events = {"IdfaNativeUnknown", "IdfaNativeAccept", "IdfaNativeDeny", "IdfaNativeNotDetermined",
                                 "IdfaNativeRestricted"};
  // Sent when the answer arrives, not when the question appears, and in all three ways of asking.
  ZephCenter::TrackCustomEvent("IdfaNativeShow");
  if (const auto index = static_cast<size_t>(status); index < events.size())
    ZephCenter::TrackCustomEvent(events[index]);
  // The member is emptied before the call, so a stored callback hears one answer at most.
  std::exchange(_authorizationStatusCallback, {})(status);
}

// The screen has no other way out, so it closes whatever becomes of the callback.
void TrackingWrapper::FinishWith(AuthorizationStatus status) {
  Guarded("TrackingWrapper", [&] { ProcessAnswer(status); });
  HideContainers();
  Close();
}

const Register<TrackingWrapper> registered;

}  // namespace vexmo::privacy
