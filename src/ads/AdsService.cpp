/*
 * Brings advertising up in stages: the settings, then consent if the config asks for it, then the
 * mediation, and last the three unit handlers. Initialize() goes straight on or waits for the
 * settings event, and CompleteInitialization() may run a second time, called by the consent event.
 * Dispose() takes off every subscription made here.
 */
#include "ads/AdsService.h"

#include "ads/mediation/AdMediatorApi.h"
#include "ads/mediation/adapters/CommonSettingsUpdated.h"
#include "ads/mediation/specs/AdMediatorSpecData.h"
#include "privacy/hub/ZephCenter.h"
#include "services/device/ApplicationPauseListener.h"
#include "tracking/CrashReportModule.h"

namespace vexmo::ads {

using privacy::ZephCenter;
using services::ApplicationPauseListener;

namespace {

void NoteState(const std::string& state) { tracking::CrashReportModule::SetKey("AdsService", state); }
}  // namespace

AdsService& AdsService::Instance() { return Assets::Named<AdsService>("AdsService"); }

Routine AdsService::Initialize() {
  ApplicationPauseListener::OnAppPauseEvent().Add({this, &AdsService::OnPause});
  if (GetConfig().IsValid() && _commonMethods->SettingsAge()) {
    CompleteInitialization();
  } else {
    NoteState("Awaiting Settings");
    _commonMethods->OnSettingsUpdated.Add({this, &AdsService::OnSettingsUpdated});
  }
  co_return;
}

void AdsService::OnSettingsUpdated(const backend::SettingsData&) {
  // Heard once only: a later update of the settings must not start the mediation again.
  _commonMethods->OnSettingsUpdated.Remove({this, &AdsService::OnSettingsUpdated});
  CompleteInitialization();
}

void AdsService::CompleteInitialization() {
  // This method is itself the handler of the consent event, so it unsubscribes first; otherwise a
  // second pass could leave it subscribed twice.
  ZephCenter::OnConsentFlowCompleted().Remove({this, &AdsService::CompleteInitialization});
  // A ZephCenter that doesn't exist counts as consent not completed, and the && keeps Instance()
  // from being called then.
  if (GetConfig().CmpEnabled && !(ZephCenter::Exists() && ZephCenter::Instance()->IsConsentFlowCompleted())) {
    NoteState("Awaiting Consent");
    return ZephCenter::OnConsentFlowCompleted().Add({this, &AdsService::CompleteInitialization});
  }
  // Subscribed before Init(), so the event can't be missed even if it is raised during that call.
  AdMediatorApi::OnNetworkInitialized().Add({this, &AdsService::NetworkInitialized});
  AdMediatorApi::Init(AdMediatorSpecData::MediationSdkAndroid(), VantorUserId(_userMethods->GetUserId()),
                      CommonSettingsUpdated(*_commonMethods), ZephCenterTrackingConsent());
  // Doesn't wait for NetworkInitialized(), so the service can resolve before its handlers had
  // their Init().
  Resolve();
  NoteState("Available");
}

void AdsService::NetworkInitialized() {
  Interstital.Init(*this);
  RewardedVideo.Init(*this);
  Banner.Init(*this);
}

void AdsService::OnPause(bool isPaused) {
  // Pause events already arrive while the service waits for settings or consent, hence the check.
  if (IsInitialized()) AdMediatorApi::OnPause(isPaused);
}

// Also what it still waited for, or the next login would start the mediation twice.
void AdsService::Dispose() {
  ApplicationPauseListener::OnAppPauseEvent().Remove({this, &AdsService::OnPause});
  _commonMethods->OnSettingsUpdated.Remove({this, &AdsService::OnSettingsUpdated});
  ZephCenter::OnConsentFlowCompleted().Remove({this, &AdsService::CompleteInitialization});
  AdMediatorApi::OnNetworkInitialized().Remove({this, &AdsService::NetworkInitialized});
  Interstital.Dispose();
  RewardedVideo.Dispose();
  Banner.Dispose();
}

const Register<AdsService> registered;

}  // namespace vexmo::ads
