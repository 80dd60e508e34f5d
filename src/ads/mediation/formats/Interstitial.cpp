/*
 * Passes a network's news of its interstitials to the listeners and then to tracking. The
 * network's subclass decides when each method is called; here no order between them is checked and
 * no state is kept.
 */
#include "ads/mediation/formats/Interstitial.h"

#include "ads/tracking/AdTracking.h"

namespace vexmo::ads {

using Builder = TrackingParameters::Builder;

void Interstitial::InvokeOnAdLoaded(const std::string& adInfo) {
  OnAdLoaded();
  // The event is built after the listeners have run, so adInfo must stay valid and unchanged
  // through them.
  AdTracking::TrackEvent(Builder("AdLoaded").WithInterstitial().WithLoadSuccessful(true).WithAdInfo(adInfo));
}

void Interstitial::InvokeOnAdLoadFailed() {
  // There is no ad info to send, as nothing was loaded.
  OnAdLoadFailed();
  AdTracking::TrackEvent(Builder("AdLoadFailed").WithInterstitial().WithLoadSuccessful(false));
}

void Interstitial::InvokeOnAdDisplayed(const std::string& adInfo) {
  OnAdDisplayed();
  AdTracking::TrackEvent(Builder("AdDisplayed").WithInterstitial().WithDisplaySuccessful(true).WithAdInfo(adInfo));
}

void Interstitial::InvokeOnAdDisplayFailed(const std::string& adInfo) {
  OnAdDisplayFailed();
  // The ad did load, so unlike a failed load this event can say which ad it was.
  AdTracking::TrackEvent(Builder("AdDisplayFailed").WithInterstitial().WithDisplaySuccessful(false).WithAdInfo(adInfo));
}

void Interstitial::InvokeOnAdClicked(const std::string& placementId) {
  OnAdClicked();
  AdTracking::TrackEvent(Builder("AdClicked").WithInterstitial().WithPlacementId(placementId).WithAdClicked());
}

void Interstitial::InvokeOnAdHidden() {
  OnAdHidden();
  AdTracking::TrackEvent(Builder("AdHidden").WithInterstitial().WithAdHidden());
}

}  // namespace vexmo::ads
