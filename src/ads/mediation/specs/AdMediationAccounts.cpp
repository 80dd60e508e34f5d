/*
 * Turns one platform's ids into a spec for either network, and registers the asset's type. The
 * AlternateNetwork spec carries just a key, so its unit ids stay empty.
 */
#include "ads/mediation/specs/AdMediationAccounts.h"

#include <cstdlib>

#include "ads/mediation/specs/AdMediatorSpecBuilder.h"

namespace vexmo::ads {

AdMediatorSpec AdMediationAccounts::Account::MediationSdk() const {
  // getenv gives null for a variable that isn't set, and a std::string can't be made from null, so
  // the key is empty then.
  const char* key = std::getenv("VEXMO_AD_SDK_KEY");
  return AdMediatorSpecBuilder()
      .SetMediationNetwork(MediationNetwork::MediationSdk)
      .SetAppKey(key ? key : "")
      .SetInterstitialAdUnitId(interstitial)
      .SetRewardedAdUnitId(rewarded)
      .SetBannerAdUnitId(banner)
      .Build();
}

AdMediatorSpec AdMediationAccounts::Account::AlternateNetwork() const {
  return AdMediatorSpecBuilder()
      .SetMediationNetwork(MediationNetwork::AlternateNetwork)
      .SetAppKey(alternateAppKey)
      .Build();
}

const Register<AdMediationAccounts> registered;

}  // namespace vexmo::ads
