#include "ads/units/VXInterstitial.h"

#include "ads/mediation/AdMediatorApi.h"

namespace vexmo::ads {

namespace {
struct InterstitialEvents {
  Event<> clicked;
  Event<> interstitialClosed;
};
}  // namespace

Event<>& VXInterstitial::OnClickedEvent() { return ProcessWide<InterstitialEvents>().clicked; }
Event<>& VXInterstitial::OnInterstitialClosed() { return ProcessWide<InterstitialEvents>().interstitialClosed; }
void VXInterstitial::ClearEvents() { ProcessWide<InterstitialEvents>() = {}; }

void VXInterstitial::Attach() {
  Interstitial& unit = *AdMediatorApi::Interstitial();
  Listen(unit.OnAdLoaded, [this] {
    Note("Ready - " + _placement);
    Track("loaded");
  });
  Listen(unit.OnAdLoadFailed, [this] {
    Warn("Ad Load Failed - " + _placement);
    Track("failed");
  });
  Listen(unit.OnAdDisplayed, [this] {
    Note("Ad Displayed - " + _placement);
    Track("opened");
    TrackImpression("opened");
  });
  Listen(unit.OnAdDisplayFailed, [this] {
    Warn("Ad Show Error - " + _placement);
    Track("failed");
    OnInterstitialClosed()();
  });
  Listen(unit.OnAdClicked, [this] {
    Note("Ad Clicked - " + _placement);
    Track("clicked", true);
    OnClickedEvent()();
  });
  Listen(unit.OnAdHidden, [this] {
    Note("Ad Closed - " + _placement);
    Track("dismissed");
    OnInterstitialClosed()();
  });
}

bool VXInterstitial::IsReady() const {
  return RequireInitialized("IsReady") && LogReadiness(AdMediatorApi::IsInterstitialAdAvailable());
}

void VXInterstitial::Load() {
  if (!RequireInitialized("Load")) return;
  if (IsReady()) return Warn("Load - Already loaded");
  _placement.clear();
  Note("Loading");
  AdMediatorApi::LoadInterstitial();
}

bool VXInterstitial::TryShow(const std::string& placement) {
  if (!BeginShowing(placement)) return false;
  AdMediatorApi::ShowInterstitial(placement, false);
  return true;
}

}  // namespace vexmo::ads
