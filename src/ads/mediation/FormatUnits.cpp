/*
 * Turns what an ad network reports about a format into two things: a call to the listeners of the
 * matching event, and a tracking event for the server. A network's subclass calls these protected
 * methods from its callbacks, and each goes through Tell, which fixes the order of the two. They
 * keep no state of their own.
 */
#include "ads/mediation/FormatUnits.h"

#include "ads/tracking/TrackingParameters.h"

namespace vexmo::ads {

namespace {
using Builder = TrackingParameters::Builder;

// The caller builds the tracking event before any listener runs, as arguments are evaluated ahead
// of the call. Sending it waits until listeners() has returned.
void Tell(Event<>& listeners, const Builder& event) {
  listeners();
  AdTracking::TrackEvent(event);
}
}  // namespace

void Interstitial::InvokeOnAdLoaded(const std::string& adInfo) {
  Tell(OnAdLoaded, Builder("AdLoaded").WithInterstitial().WithLoadSuccessful(true).WithAdInfo(adInfo));
}

void Interstitial::InvokeOnAdLoadFailed() {
  // A failed load has no ad to describe, so just the format and the false mark are sent.
  Tell(OnAdLoadFailed, Builder("AdLoadFailed").WithInterstitial().WithLoadSuccessful(false));
}

void Interstitial::InvokeOnAdDisplayed(const std::string& adInfo) {
  Tell(OnAdDisplayed, Builder("AdDisplayed").WithInterstitial().WithDisplaySuccessful(true).WithAdInfo(adInfo));
}

void Interstitial::InvokeOnAdDisplayFailed(const std::string& adInfo) {
  Tell(OnAdDisplayFailed,
       Builder("AdDisplayFailed").WithInterstitial().WithDisplaySuccessful(false).WithAdInfo(adInfo));
}

void Interstitial::InvokeOnAdClicked(const std::string& placementId) {
  Tell(OnAdClicked, Builder("AdClicked").WithInterstitial().WithPlacementId(placementId).WithAdClicked());
}

void Interstitial::InvokeOnAdHidden() { Tell(OnAdHidden, Builder("AdHidden").WithInterstitial().WithAdHidden()); }

void Rewarded::InvokeOnAdLoaded() { Tell(OnAdLoaded, Builder("AdLoaded").WithRewarded().WithLoadSuccessful(true)); }

void Rewarded::InvokeOnAdLoadFailed() {
  Tell(OnAdLoadFailed, Builder("AdLoadFailed").WithRewarded().WithLoadSuccessful(false));
}

void Rewarded::InvokeOnAdClicked() { Tell(OnAdClicked, Builder("AdClicked").WithRewarded().WithAdClicked()); }

void Rewarded::InvokeOnAdHidden() { Tell(OnAdHidden, Builder("AdHidden").WithRewarded().WithAdHidden()); }

void Rewarded::InvokeOnAdReceivedReward() {
  // The tracked name is AdRewardReceived while the event is OnAdReceivedReward, so a search for
  // one does not find the other.
  Tell(OnAdReceivedReward, Builder("AdRewardReceived").WithRewarded().WithRewardReceived(true));
}

void Rewarded::InvokeOnAdDisplayed(const std::string& adInfo) {
  Tell(OnAdDisplayed, Builder("AdDisplayed").WithRewarded().WithAdInfo(adInfo));
}

void Banner::InvokeOnAdLoaded() { Tell(OnAdLoaded, Builder("AdLoaded").WithBanner().WithLoadSuccessful(true)); }

void Banner::InvokeOnAdLoadFailed() {
  Tell(OnAdLoadFailed, Builder("AdLoadFailed").WithBanner().WithLoadSuccessful(false));
}

void Banner::InvokeOnAdClicked(const std::string& placementId) {
  Tell(OnAdClicked, Builder("AdClicked").WithBanner().WithPlacementId(placementId).WithAdClicked());
}

void Banner::InvokeOnAdCollapsed() { Tell(OnAdCollapsed, Builder("AdCollapsed").WithBanner().WithAdCollapsed()); }

void Banner::InvokeOnAdExpanded() { Tell(OnAdExpanded, Builder("AdExpanded").WithBanner().WithAdExpanded()); }

}  // namespace vexmo::ads
