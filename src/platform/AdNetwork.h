/*
 * Describes an advertising service as abstract calls that load, show and mute ads, and as events
 * that tell what became of them. The events are kept apart by format, and listeners reach them
 * through CallbacksOf. Ads are named by their unit, and the placement is given when one is shown
 * or a banner is created.
 */
#pragma once

#include <array>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Geometry.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

enum class AdFormat { Interstitial, Rewarded, Banner };

struct AdInfo {
  std::string unitId, network, placement;
  double revenue = 0;  // in US dollars

  std::string ToString() const;
};

struct AdError {
  int code = 0;
  std::string message, detail;
};

struct AdCallbacks {
  Event<const AdInfo&> Loaded, Displayed, Clicked, Hidden, Expanded, Collapsed, RewardReceived, RevenuePaid;
  Event<const AdError&> LoadFailed;
  // A failed display tells the error and the ad, a failed load the error alone.
  Event<const AdError&, const AdInfo&> DisplayFailed;
};

// Finds advertisements and shows them over the game. On a desktop they are HouseAds.
class AdNetwork : public Replaceable<AdNetwork> {
 public:
  Event<> Initialized;
  // The format's number is the index: Banner is 2, the last of three places, so another format
  // needs a longer array.
  AdCallbacks& CallbacksOf(AdFormat format) { return _callbacks[size_t(format)]; }

  virtual void Initialize(const std::string& sdkKey, const std::string& userId) = 0;
  virtual void SetHasUserConsent(bool hasConsented) = 0;
  virtual void SetMuted(bool isMuted) = 0;
  virtual void ShowDebugger() = 0;

  // Interstitials and videos.
  virtual void Load(AdFormat format, const std::string& unitId) = 0;
  virtual bool IsReady(AdFormat format, const std::string& unitId) const = 0;
  virtual void Show(AdFormat format, const std::string& unitId, const std::string& placement) = 0;
  virtual bool CoversTheGame() const = 0;

  // At the bottom centre.
  virtual void CreateBanner(const std::string& unitId, const Colour& background, const std::string& placement) = 0;
  virtual void SetBannerShown(const std::string& unitId, bool isShown) = 0;

  static std::unique_ptr<AdNetwork> Make();

 private:
  std::array<AdCallbacks, 3> _callbacks;
};

}  // namespace vexmo::platform
