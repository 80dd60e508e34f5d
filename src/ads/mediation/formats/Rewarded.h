#pragma once

#include <string>

#include "engine/core/Event.h"

namespace vexmo::ads {

// What a network says about its rewarded videos. Each Invoke tells the listeners, and then the server.
class Rewarded {
 public:
  Event<> OnAdLoaded, OnAdLoadFailed, OnAdClicked, OnAdHidden, OnAdReceivedReward, OnAdDisplayed;
  Event<> OnAdDisplayFailed;  // not tracked
  Event<bool> OnAdAvailabilityChanged;

  virtual ~Rewarded() = default;
  virtual void Load() = 0;
  virtual void Unsubscribe() = 0;

 protected:
  void InvokeOnAdLoaded();
  void InvokeOnAdLoadFailed();
  void InvokeOnAdAvailabilityChanged(bool isAvailable) { OnAdAvailabilityChanged(isAvailable); }
  void InvokeOnAdClicked();
  void InvokeOnAdHidden();
  void InvokeOnAdReceivedReward();
  void InvokeOnAdDisplayed(const std::string& adInfo);
};

}  // namespace vexmo::ads
