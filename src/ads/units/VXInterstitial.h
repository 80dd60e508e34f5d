/*
 * Ties the preloaded flow to the mediation's interstitial calls, and gives the game static events
 * for clicks and closing.
 */
#pragma once

#include "ads/mediation/AdMediatorApi.h"
#include "ads/units/PreloadedAdUnit.h"

namespace vexmo::ads {

class VXInterstitial : public PreloadedAdUnit {
 public:
  static Event<>& OnClickedEvent();
  static Event<>& OnInterstitialClosed();  // also when it could not be shown

  VXInterstitial() : PreloadedAdUnit("interstitials", "Interstitial Ads") {}

  // Unlike the base, doesn't request another ad while one is ready.
  void Load() override;

 private:
  bool IsAvailable() const override { return AdMediatorApi::IsInterstitialAdAvailable(); }
  void Request() override { AdMediatorApi::LoadInterstitial(); }
  // Relies on TryShow having set _placement.
  void Show() override { AdMediatorApi::ShowInterstitial(_placement, false); }
  void Attach() override;
  void ClearEvents() override;
};

}  // namespace vexmo::ads
