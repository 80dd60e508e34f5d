/*
 * Declares an AdMediator that overrides the availability, show, hide and unsubscribe calls, and
 * has a private step for the network's start.
 */
#pragma once

#include "ads/mediation/AdMediator.h"

namespace vexmo::ads {

class MediationSdkAdMediator : public AdMediator, public Owner {
 public:
  MediationSdkAdMediator(const AdMediatorSpec& spec, int64_t userId, Function<bool()> hasConsented);

  bool IsRewardedAdAvailable() const override;
  void ShowRewardedVideo(const std::string& placement, bool muted) override;
  bool IsInterstitialAdAvailable() const override;
  void ShowInterstitial(const std::string& placement, bool muted) override;
  void ShowBanner() override;
  void HideBanner() override;
  void Unsubscribe() override;

 private:
  void OnSdkInitialized();

  // Kept as a function and not as a bool, so the answer can be taken when needed.
  Function<bool()> _hasConsented;
};

}  // namespace vexmo::ads
