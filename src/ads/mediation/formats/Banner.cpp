/*
 * Passes a network's news of its banners to the listeners and then to tracking, with the format
 * marked on each event sent. A network's subclass calls these methods; nothing is stored between
 * calls.
 */
#include "ads/mediation/formats/Banner.h"

#include "ads/tracking/AdTracking.h"

namespace vexmo::ads {

using Builder = TrackingParameters::Builder;

void Banner::InvokeOnAdLoaded() {
  OnAdLoaded();
  AdTracking::TrackEvent(Builder("AdLoaded").WithBanner().WithLoadSuccessful(true));
}

void Banner::InvokeOnAdLoadFailed() {
  OnAdLoadFailed();
  AdTracking::TrackEvent(Builder("AdLoadFailed").WithBanner().WithLoadSuccessful(false));
}

void Banner::InvokeOnAdClicked(const std::string& placementId) {
  // Listeners run while placementId is still needed for the event below, so the caller's string
  // must last through them.
  OnAdClicked();
  AdTracking::TrackEvent(Builder("AdClicked").WithBanner().WithPlacementId(placementId).WithAdClicked());
}

void Banner::InvokeOnAdCollapsed() {
  OnAdCollapsed();
  AdTracking::TrackEvent(Builder("AdCollapsed").WithBanner().WithAdCollapsed());
}

void Banner::InvokeOnAdExpanded() {
  OnAdExpanded();
  AdTracking::TrackEvent(Builder("AdExpanded").WithBanner().WithAdExpanded());
}

}  // namespace vexmo::ads
