/*
 * Turns the mediation's interstitial events into log lines, tracking and the game's static events.
 * The game hears of a showing when the network reports the display, which is later than TryShow's
 * decision to hand it over.
 */
#include "ads/units/VXInterstitial.h"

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
  // Load has cleared the placement, so a load is normally tracked with an empty one.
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
    OnShown(_placement);
  });
  // Also raises the closed event, so that a game waiting for it goes on.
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

void VXInterstitial::Load() {
  // IsInitialized is asked first, because IsReady would warn about a unit that isn't initialised,
  // and the base Load would then warn again.
  if (IsInitialized() && IsReady()) return Warn("Load - Already loaded");
  PreloadedAdUnit::Load();
}

}  // namespace vexmo::ads
