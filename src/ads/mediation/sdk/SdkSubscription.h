#pragma once

#include "platform/AdNetwork.h"

namespace vexmo::ads {

// Hears the network's callbacks for one format, and logs each under its name, for as long as it lives.
class SdkSubscription : public Owner {
 public:
  SdkSubscription(platform::AdFormat format, std::string name);

  using Heard = Event<const platform::AdInfo&> platform::AdCallbacks::*;
  void On(Heard callback, std::string_view name, Action<const platform::AdInfo&> handler);
  void OnLoadFailed(Action<> handler);
  void OnDisplayFailed(std::string_view title, Action<const platform::AdInfo&> handler);
  void ReportRevenue(std::string_view name);

 private:
  platform::AdCallbacks& _callbacks;
  std::string _name;
};

}  // namespace vexmo::ads
