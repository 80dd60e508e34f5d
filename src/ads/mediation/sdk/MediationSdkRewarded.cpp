/*
 * Keeps a rewarded video in stock and tells listeners whether one is available. Each load starts
 * by saying false, and only a loaded video says true. Failed loads are repeated through the timer,
 * and a failed display or, with AutoLoad, a hidden video leads to a new load.
 */
#include "ads/mediation/sdk/MediationSdkRewarded.h"

namespace vexmo::ads {

using platform::AdCallbacks;
using platform::AdFormat;
using platform::AdInfo;
using platform::AdNetwork;

MediationSdkRewarded::MediationSdkRewarded(const AdMediator& mediator) : _mediator(mediator) {
  SdkSubscription& sdk = _sdk.emplace(AdFormat::Rewarded, "RewardedAd");
  sdk.On(&AdCallbacks::Loaded, "Loaded", [this](const AdInfo&) {
    // The waiting retry is dropped before listeners hear of the video, since its Load would report
    // it unavailable again.
    _retryTimer.Reset();
    InvokeOnAdAvailabilityChanged(true);
    InvokeOnAdLoaded();
  });
  sdk.OnLoadFailed([this] {
    InvokeOnAdLoadFailed();
    _retryTimer.StartRetryTimer([this] { Load(); });
  });
  sdk.On(&AdCallbacks::Displayed, "Displayed", [this](const AdInfo& info) { InvokeOnAdDisplayed(info.ToString()); });
  sdk.OnDisplayFailed("OnRewardedAdFailedToDisplayEvent", [this](const AdInfo&) {
    Load();
    // Raised directly, without an Invoke, so it reaches the listeners but is not tracked.
    OnAdDisplayFailed();
  });
  sdk.On(&AdCallbacks::Clicked, "Clicked", [this](const AdInfo&) { InvokeOnAdClicked(); });
  sdk.On(&AdCallbacks::Hidden, "Hidden", [this](const AdInfo&) {
    InvokeOnAdHidden();
    // Loading after the listeners keeps the order: hidden first, then unavailable.
    if (_mediator.AutoLoad) Load();
  });
  sdk.On(&AdCallbacks::RewardReceived, "ReceivedReward", [this](const AdInfo&) { InvokeOnAdReceivedReward(); });
  sdk.ReportRevenue("RevenuePaid");
  MediationSdkRewarded::Load();
}

void MediationSdkRewarded::Unsubscribe() {
  // Ending the callbacks first leaves nothing that could restart the timer.
  _sdk.reset();
  _retryTimer.Reset();
}

void MediationSdkRewarded::Load() {
  InvokeOnAdAvailabilityChanged(false);
  AdNetwork::Get().Load(AdFormat::Rewarded, _mediator.MediatorSpec.RewardedAdUnitId);
}

}  // namespace vexmo::ads
