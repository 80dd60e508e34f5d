#pragma once

#include <memory>

#include "ads/mediation/formats/Banner.h"
#include "ads/mediation/formats/Interstitial.h"
#include "ads/mediation/formats/Rewarded.h"
#include "ads/mediation/specs/AdMediatorSpec.h"

namespace vexmo::ads {

// Keeps advertisements of every format loaded with one network, and shows them.
class AdMediator {
 public:
  bool AutoLoad = true;
  const AdMediatorSpec MediatorSpec;
  // None until the network is initialised.
  std::unique_ptr<ads::Interstitial> Interstitial;
  std::unique_ptr<ads::Rewarded> Rewarded;
  std::unique_ptr<ads::Banner> Banner;

  explicit AdMediator(AdMediatorSpec spec) : MediatorSpec(std::move(spec)) {}
  virtual ~AdMediator() = default;

  virtual bool IsRewardedAdAvailable() const = 0;
  virtual void ShowRewardedVideo(const std::string& placement, bool muted) = 0;
  virtual bool IsInterstitialAdAvailable() const = 0;
  virtual void ShowInterstitial(const std::string& placement, bool muted) = 0;
  virtual void ShowBanner() = 0;
  virtual void HideBanner() = 0;
  virtual void OnPause(bool /*isPaused*/) {}
  virtual void Unsubscribe() = 0;
};

}  // namespace vexmo::ads
