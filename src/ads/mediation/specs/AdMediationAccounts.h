/*
 * Holds the ad ids for iOS and Android as one asset, and builds a network's spec from them on
 * request. A getter picks the platform's account and lets it do the building. The spec comes back
 * by value, so a caller can change it without touching the asset.
 */
#pragma once

#include "ads/mediation/specs/AdMediatorSpec.h"
#include "engine/objects/DataAsset.h"

namespace vexmo::ads {

// The ids of the units on each platform. The network's key comes from the environment's VEXMO_AD_SDK_KEY.
class AdMediationAccounts : public DataAsset {
 public:
  AdMediatorSpec GetMediationSdkIos() const { return _ios.MediationSdk(); }
  AdMediatorSpec GetMediationSdkAndroid() const { return _android.MediationSdk(); }
  AdMediatorSpec GetAlternateNetworkIos() const { return _ios.AlternateNetwork(); }
  AdMediatorSpec GetAlternateNetworkAndroid() const { return _android.AlternateNetwork(); }

  // Names are tied to members by hand, so a new member is missing from the table until it gets an
  // entry.
  static constexpr auto Fields() {
    return FieldTable(Field("ios", &AdMediationAccounts::_ios), Field("android", &AdMediationAccounts::_android));
  }

 private:
  // MediationSdk's spec takes the three unit ids from here, and AlternateNetwork's takes
  // alternateAppKey.
  struct Account {
    std::string alternateAppKey, interstitial, rewarded, banner;

    AdMediatorSpec MediationSdk() const;
    AdMediatorSpec AlternateNetwork() const;

    static constexpr auto Fields() {
      return FieldTable(Field("alternateAppKey", &Account::alternateAppKey),
                        Field("interstitial", &Account::interstitial), Field("rewarded", &Account::rewarded),
                        Field("banner", &Account::banner));
    }
  };

  Account _ios, _android;
};

}  // namespace vexmo::ads
