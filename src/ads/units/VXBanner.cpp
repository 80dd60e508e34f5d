/*
 * Shows banners by placement: a new placement is loaded and shown in the same call, and a repeated
 * one is shown without loading. The last placement is remembered, and the handlers use it in their
 * log lines and tracking.
 */
#include "ads/units/VXBanner.h"

#include "ads/mediation/AdMediatorApi.h"

namespace vexmo::ads {

namespace {
struct BannerEvents {
  Event<> clicked;
};
}  // namespace

Event<>& VXBanner::OnClickedEvent() { return ProcessWide<BannerEvents>().clicked; }
void VXBanner::ClearEvents() { ProcessWide<BannerEvents>() = {}; }

void VXBanner::Attach() {
  Banner& unit = *AdMediatorApi::Banner();
  Listen(unit.OnAdLoaded, [this] { Note("Ready - " + _placement); });
  Listen(unit.OnAdLoadFailed, [this] { Warn("Ad Load Failed - " + _placement); });
  Listen(unit.OnAdCollapsed, [this] { Warn("Ad Collapsed - " + _placement); });
  Listen(unit.OnAdExpanded, [this] { Warn("Ad Expanded - " + _placement); });
  Listen(unit.OnAdClicked, [this] {
    Note("Ad Clicked - " + _placement);
    Track("clicked", true);
  });
}

bool VXBanner::IsReady() const { return RequireInitialized("IsReady"); }

bool VXBanner::TryShow(const std::string& placement) {
  if (!BeginShowing(placement)) return false;
  // With "menu" remembered, "menu" loads nothing, "shop" is remembered and loaded, and an empty
  // placement leaves "menu" in place.
  if (placement != _placement && placement.empty()) {
    Warn("Load - Placement is null");
  } else if (placement != _placement) {
    Note("Loading");
    _placement = placement;
    AdMediatorApi::LoadBanner(placement);
  }
  // Gets in here when the placement is empty and none was remembered: the two are equal then, so
  // neither branch above ran.
  if (_placement.empty()) {
    Warn("TryShow - Banner not loaded for placement " + placement);
    return false;
  }
  Note("Showing - " + placement);
  AdMediatorApi::ShowBanner();
  // No display event is listened to in Attach, so the showing is tracked and announced as soon as
  // it is requested.
  Track("showed");
  TrackImpression("showed");
  OnShown(placement);
  return true;
}

// Keeps _placement, so showing the same one again needs no new load.
void VXBanner::Hide() const {
  if (!IsInitialized()) return;
  Note("Hide banner");
  AdMediatorApi::HideBanner();
}

}  // namespace vexmo::ads
