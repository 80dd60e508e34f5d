#pragma once

#include "ads/mediation/adapters/VantorUserId.h"
#include "ads/mediation/adapters/ZephCenterTrackingConsent.h"
#include "ads/mediation/formats/Banner.h"
#include "ads/mediation/formats/Interstitial.h"
#include "ads/mediation/formats/Rewarded.h"
#include "ads/mediation/specs/AdMediatorSpec.h"

namespace vexmo::ads {

class CommonSettingsUpdated;

// The present mediator. Without one nothing is available and every call does nothing.
class AdMediatorApi {
 public:
  // Consent is asked for once, when the network is initialised.
  static void Init(const AdMediatorSpec& spec, VantorUserId userId, const CommonSettingsUpdated& settingsUpdated,
                   ZephCenterTrackingConsent consent);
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
