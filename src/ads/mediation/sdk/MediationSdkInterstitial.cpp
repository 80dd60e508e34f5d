/*
 * Keeps an interstitial in stock: it loads one at construction, retries after failures, and loads
 * the next when one fails to display or, with AutoLoad, is hidden. The network's callbacks come in
 * through the subscription and go out through the Invoke methods of the base.
 */
#include "ads/mediation/sdk/MediationSdkInterstitial.h"

namespace vexmo::ads {

using platform::AdCallbacks;
using platform::AdFormat;
using platform::AdInfo;
using platform::AdNetwork;

// The handlers below are held by the subscription or the timer, and end with the unit.
MediationSdkInterstitial::MediationSdkInterstitial(const AdMediator& mediator) : _mediator(mediator) {
  SdkSubscription& sdk = _sdk.emplace(AdFormat::Interstitial, "Interstitial");
  sdk.On(&AdCallbacks::Loaded, "Loaded", [this](const AdInfo& info) {
    InvokeOnAdLoaded(info.ToString());
    _retryTimer.Reset();
  });
  sdk.OnLoadFailed([this] {
    InvokeOnAdLoadFailed();
    // Each failure in a row lengthens the wait, and a loaded ad brings it back to the start.
    _retryTimer.StartRetryTimer([this] { Load(); });
  });
  sdk.On(&AdCallbacks::Displayed, "Displayed", [this](const AdInfo& info) { InvokeOnAdDisplayed(info.ToString()); });
  sdk.OnDisplayFailed("OnInterstitialAdFailedToDisplayEvent", [this](const AdInfo& info) {
    Load();
    InvokeOnAdDisplayFailed(info.ToString());
  });
  sdk.On(&AdCallbacks::Clicked, "Clicked", [this](const AdInfo& info) { InvokeOnAdClicked(info.unitId); });
  sdk.On(&AdCallbacks::Hidden, "Hidden", [this](const AdInfo&) {
    // The next load is asked for before listeners hear that the ad is hidden.
    if (_mediator.AutoLoad) Load();
    InvokeOnAdHidden();
  });
  sdk.ReportRevenue("AdRevenuePaid");
  MediationSdkInterstitial::Load();
}

void MediationSdkInterstitial::Load() {
  AdNetwork::Get().Load(AdFormat::Interstitial, _mediator.MediatorSpec.InterstitialAdUnitId);
}

void MediationSdkInterstitial::Unsubscribe() {
  // In this order no failure can come in and start a new wait after the reset.
  _sdk.reset();
  _retryTimer.Reset();
}

}  // namespace vexmo::ads
