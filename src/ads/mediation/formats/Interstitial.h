#pragma once

#include <string>

#include "engine/core/Event.h"

namespace vexmo::ads {

// What a network says about its full-screen advertisements. Each Invoke tells the listeners, and then the server.
class Interstitial {
 public:
  Event<> OnAdLoaded, OnAdLoadFailed, OnAdDisplayed, OnAdDisplayFailed, OnAdClicked, OnAdHidden;

  virtual ~Interstitial() = default;
  virtual void Load() = 0;
  virtual void Unsubscribe() = 0;

 protected:
  void InvokeOnAdLoaded(const std::string& adInfo);
  void InvokeOnAdLoadFailed();
  void InvokeOnAdDisplayed(const std::string& adInfo);
  void InvokeOnAdDisplayFailed(const std::string& adInfo);
  void InvokeOnAdClicked(const std::string& placementId);
  void InvokeOnAdHidden();
};

}  // namespace vexmo::ads
