/*
 * Declares the mediator for one network, given the player's id and the consent source at
 * construction. Callers may hold it before the network is ready; the units come later, in
 * OnSdkInitialized.
 */
#pragma once

#include "ads/mediation/AdMediator.h"
#include "ads/mediation/adapters/VantorUserId.h"
#include "ads/mediation/adapters/ZephCenterTrackingConsent.h"

namespace vexmo::ads {

class MediationSdkAdMediator : public AdMediator, public Owner {
 public:
  MediationSdkAdMediator(const AdMediatorSpec& spec, VantorUserId userId, ZephCenterTrackingConsent consent);

  bool IsRewardedAdAvailable() const override;
  void ShowRewardedVideo(const std::string& placement, bool muted) override;
  bool IsInterstitialAdAvailable() const override;
  void ShowInterstitial(const std::string& placement, bool muted) override;
  void ShowBanner() override;
  void HideBanner() override;
  void Unsubscribe() override;

 private:
  void OnSdkInitialized();

  // Asked once, when the network has started, just before the first loads.
  ZephCenterTrackingConsent _consent;
};

}  // namespace vexmo::ads
