#pragma once

#include <string>

#include "engine/core/Event.h"

namespace vexmo::ads {

// What a network says about its banners. Each Invoke tells the listeners, and then the server.
class Banner {
 public:
  Event<> OnAdLoaded, OnAdLoadFailed, OnAdClicked, OnAdCollapsed, OnAdExpanded;

  virtual ~Banner() = default;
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
