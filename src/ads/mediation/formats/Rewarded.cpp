/*
 * Passes a network's news of its rewarded videos to the listeners and then to tracking.
 * Availability and failed displays do not come through here: they reach the listeners alone.
 */
#include "ads/mediation/formats/Rewarded.h"

#include "ads/tracking/AdTracking.h"

namespace vexmo::ads {

using Builder = TrackingParameters::Builder;

void Rewarded::InvokeOnAdLoaded() {
  OnAdLoaded();
  AdTracking::TrackEvent(Builder("AdLoaded").WithRewarded().WithLoadSuccessful(true));
}

void Rewarded::InvokeOnAdLoadFailed() {
  OnAdLoadFailed();
  AdTracking::TrackEvent(Builder("AdLoadFailed").WithRewarded().WithLoadSuccessful(false));
}

void Rewarded::InvokeOnAdClicked() {
  OnAdClicked();
  AdTracking::TrackEvent(Builder("AdClicked").WithRewarded().WithAdClicked());
}

void Rewarded::InvokeOnAdHidden() {
  OnAdHidden();
  AdTracking::TrackEvent(Builder("AdHidden").WithRewarded().WithAdHidden());
}

void Rewarded::InvokeOnAdReceivedReward() {
  OnAdReceivedReward();
  // Tracked as AdRewardReceived, with the words the other way round from the event's name. It is
  // separate from AdHidden, so closing a video does not count as a reward.
  AdTracking::TrackEvent(Builder("AdRewardReceived").WithRewarded().WithRewardReceived(true));
}

void Rewarded::InvokeOnAdDisplayed(const std::string& adInfo) {
  OnAdDisplayed();
  AdTracking::TrackEvent(Builder("AdDisplayed").WithRewarded().WithAdInfo(adInfo));
}

}  // namespace vexmo::ads
