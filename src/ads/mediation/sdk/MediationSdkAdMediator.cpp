/*
 * Runs ads through one network: it starts the network, and on its answer passes on the consent and
 * builds the three units. Showing and readiness go straight to the network by unit id, while
 * loading and events belong to the units. Until the network has answered, the units are null.
 */
#include "ads/mediation/sdk/MediationSdkAdMediator.h"

#include "ads/mediation/AdMediatorApi.h"
#include "ads/mediation/sdk/MediationLog.h"
#include "ads/mediation/sdk/MediationSdkBanner.h"
#include "ads/mediation/sdk/MediationSdkInterstitial.h"
#include "ads/mediation/sdk/MediationSdkRewarded.h"

namespace vexmo::ads {

using platform::AdFormat;
using platform::AdNetwork;

MediationSdkAdMediator::MediationSdkAdMediator(const AdMediatorSpec& spec, VantorUserId userId,
                                               ZephCenterTrackingConsent consent)
    : AdMediator(spec), _consent(consent) {
  // Listening comes before the start, so the answer is heard even if it comes at once.
  AdNetwork::Get().Initialized.Add({this, &MediationSdkAdMediator::OnSdkInitialized});
  AdNetwork::Get().Initialize(spec.AppKey, std::to_string(userId.GetUserId()));
}

void MediationSdkAdMediator::OnSdkInitialized() {
  // Interstitial is built first and is never cleared here, so it stands for all three units. A
  // second answer would otherwise replace units that have listeners.
  if (Interstitial) return;  // the answer to an earlier mediator's start came first
  LogMediation("The network is initialized, loading starts");
  // Must come before the units, because two of them load in their constructors. Consent is asked
  // for now and not at construction, when the player's answer may not have been there.
  AdNetwork::Get().SetHasUserConsent(_consent.HasConsented());
  Interstitial = std::make_unique<MediationSdkInterstitial>(*this);
  Rewarded = std::make_unique<MediationSdkRewarded>(*this);
  Banner = std::make_unique<MediationSdkBanner>(*this);
  // Comes last, so that whoever hears it finds all three units in place.
  AdMediatorApi::OnNetworkInitialized()();
}

bool MediationSdkAdMediator::IsRewardedAdAvailable() const {
  return AdNetwork::Get().IsReady(AdFormat::Rewarded, MediatorSpec.RewardedAdUnitId);
}

void MediationSdkAdMediator::ShowRewardedVideo(const std::string& placement, bool muted) {
  // The sound is set for the whole network and not for one ad, so it is set anew before each show.
  AdNetwork::Get().SetMuted(muted);
  AdNetwork::Get().Show(AdFormat::Rewarded, MediatorSpec.RewardedAdUnitId, placement);
}

bool MediationSdkAdMediator::IsInterstitialAdAvailable() const {
  return AdNetwork::Get().IsReady(AdFormat::Interstitial, MediatorSpec.InterstitialAdUnitId);
}

void MediationSdkAdMediator::ShowInterstitial(const std::string& placement, bool muted) {
  AdNetwork::Get().SetMuted(muted);
  AdNetwork::Get().Show(AdFormat::Interstitial, MediatorSpec.InterstitialAdUnitId, placement);
}

void MediationSdkAdMediator::ShowBanner() { AdNetwork::Get().SetBannerShown(MediatorSpec.BannerAdUnitId, true); }
void MediationSdkAdMediator::HideBanner() { AdNetwork::Get().SetBannerShown(MediatorSpec.BannerAdUnitId, false); }

void MediationSdkAdMediator::Unsubscribe() {
  // Removed first, so that an answer still on its way cannot build units after this.
  AdNetwork::Get().Initialized.Remove({this, &MediationSdkAdMediator::OnSdkInitialized});
  // Without an answer from the network there are no units to stop and no banner to hide.
  if (!Interstitial) return;
  Interstitial->Unsubscribe();
  Rewarded->Unsubscribe();
  Banner->Unsubscribe();
  HideBanner();  // it would lie over the login
}

}  // namespace vexmo::ads
