/*
 * Declares the bases that a network's ad units derive from. The pure virtual methods are what a
 * network must supply, the public events are what other code listens to, and the protected methods
 * join the two. A subclass that raised a tracked event directly would reach the listeners but not
 * the server.
 */
#pragma once

#include <string>

#include "engine/core/Event.h"

namespace vexmo::ads {

// What a network says about one format. Each Invoke tells the listeners, and then the server.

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

class Rewarded {
 public:
  Event<> OnAdLoaded, OnAdLoadFailed, OnAdClicked, OnAdHidden, OnAdReceivedReward, OnAdDisplayed;
  Event<> OnAdDisplayFailed;  // not tracked
  // Carries false as a new load starts and true once a video is loaded; it goes to listeners
  // alone.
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

class Banner {
 public:
  Event<> OnAdLoaded, OnAdLoadFailed, OnAdClicked, OnAdCollapsed, OnAdExpanded;

  virtual ~Banner() = default;
  // A banner is given its placement at loading, while the other two formats get theirs when they
  // are shown.
  virtual void Load(const std::string& placement) = 0;
  virtual void Unsubscribe() = 0;

 protected:
  void InvokeOnAdLoaded();
  void InvokeOnAdLoadFailed();
  void InvokeOnAdClicked(const std::string& placementId);
  void InvokeOnAdCollapsed();
  void InvokeOnAdExpanded();
};

}  // namespace vexmo::ads
