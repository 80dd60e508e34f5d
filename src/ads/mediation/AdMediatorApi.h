#pragma once

#include "ads/mediation/AdMediatorSpec.h"
#include "ads/mediation/FormatUnits.h"

namespace vexmo::ads {

// The present mediator. Without one nothing is available and every call does nothing.
class AdMediatorApi {
 public:
  // Consent is asked for once, when the network is initialised.
  static void Init(const AdMediatorSpec& spec, int64_t userId, Function<bool()> hasConsented);
  static Event<>& OnNetworkInitialized();  // the three units exist
  static void Unsubscribe();

  static ads::Interstitial* Interstitial();
  static ads::Rewarded* Rewarded();
  static ads::Banner* Banner();

  static void LoadInterstitial();
  static void LoadRewarded();
  static void LoadBanner(const std::string& placement);
  static bool IsInterstitialAdAvailable();
  static bool IsRewardedAdAvailable();
  static void ShowInterstitial(const std::string& placement, bool muted);
  static void ShowRewardedVideo(const std::string& placement, bool muted);
  static void ShowBanner();
  static void HideBanner();
  static void OnPause(bool isPaused);
};

}  // namespace vexmo::ads
