/*
 * Logs the events of the interstitial unit, each under the name it is paired with. The base class
 * calls Listen from the network's initialised event, so nothing is attached before then.
 */
#include "ads/mediation/AdMediatorApi.h"
#include "ads/spare/ExampleListeners.h"

namespace vexmo::ads {

namespace {

class InterstitialListeners : public ExampleListeners {
  void Listen() override {
    // The pointer is followed without a check, so the unit must exist by the time Listen runs.
    Interstitial& unit = *AdMediatorApi::Interstitial();
    LogEach("Interstitial", {{"OnAdLoaded", &unit.OnAdLoaded},
                             {"OnAdLoadFailed", &unit.OnAdLoadFailed},
                             {"OnAdDisplayed", &unit.OnAdDisplayed},
                             {"OnAdDisplayFailed", &unit.OnAdDisplayFailed},
                             {"OnAdClicked", &unit.OnAdClicked},
                             {"OnAdHidden", &unit.OnAdHidden}});
  }
};

}  // namespace

const Register<InterstitialListeners> registered;

}  // namespace vexmo::ads
