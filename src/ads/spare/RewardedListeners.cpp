/*
 * Logs the events of the rewarded unit, including changes of its availability. The events are
 * attached when the base class hears that the network is initialised, and the plain ones go
 * through its LogEach.
 */
#include "ads/mediation/AdMediatorApi.h"
#include "ads/spare/ExampleListeners.h"

namespace vexmo::ads {

namespace {

class RewardedListeners : public ExampleListeners {
  void Listen() override {
    Rewarded& unit = *AdMediatorApi::Rewarded();
    LogEach("Rewarded", {{"OnAdLoaded", &unit.OnAdLoaded},
                         {"OnAdLoadFailed", &unit.OnAdLoadFailed},
                         {"OnAdDisplayed", &unit.OnAdDisplayed},
                         {"OnAdClicked", &unit.OnAdClicked},
                         {"OnAdHidden", &unit.OnAdHidden},
                         {"OnAdReceivedReward", &unit.OnAdReceivedReward}});
    // LogEach takes events without arguments, and this one carries a bool, so it gets a handler of
    // its own.
    unit.OnAdAvailabilityChanged.Add({this, &RewardedListeners::LogAvailability});
  }
  void LogAvailability(bool isAvailable) {
    Log::Information("Rewarded Example: OnAdAvailabilityChanged: {}", isAvailable);
  }
};

}  // namespace

const Register<RewardedListeners> registered;

}  // namespace vexmo::ads
