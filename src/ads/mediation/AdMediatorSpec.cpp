/*
 * Builds the mediator specs for two networks on two platforms from one data asset, which holds an
 * account per platform. The four public functions differ just in which account and which network
 * they pick. The mediation SDK's key is the exception: it comes from the environment and is the
 * same for both platforms.
 */
#include "ads/mediation/AdMediatorSpec.h"

#include <cstdlib>

#include "engine/objects/DataAsset.h"

namespace vexmo::ads {

namespace {

struct Account {
  std::string alternateAppKey, interstitial, rewarded, banner;

  AdMediatorSpec MediationSdk() const {
    // Null when the variable isn't set, and a std::string can't be built from null; the spec then
    // gets an empty key.
    const char* key = std::getenv("VEXMO_AD_SDK_KEY");
    return {MediationNetwork::MediationSdk, key ? key : "", interstitial, rewarded, banner};
  }
  // This network's spec gets a key and no unit ids, so the last three members keep their defaults.
  AdMediatorSpec AlternateNetwork() const { return {MediationNetwork::AlternateNetwork, alternateAppKey}; }

  static constexpr auto Fields() {
    return FieldTable(Field("alternateAppKey", &Account::alternateAppKey),
                      Field("interstitial", &Account::interstitial), Field("rewarded", &Account::rewarded),
                      Field("banner", &Account::banner));
  }
};

struct AdMediationAccounts : DataAsset {
  Account ios, android;

  static constexpr auto Fields() {
    return FieldTable(Field("ios", &AdMediationAccounts::ios), Field("android", &AdMediationAccounts::android));
  }
};

// The name must match the one in Accounts, which finds the asset by it.
const RegisterAsset<AdMediationAccounts> registered("AdMediationAccounts");

const AdMediationAccounts& Accounts() { return Assets::Named<AdMediationAccounts>("AdMediationAccounts"); }

}  // namespace

AdMediatorSpec AdMediatorSpecData::MediationSdkIos() { return Accounts().ios.MediationSdk(); }
AdMediatorSpec AdMediatorSpecData::MediationSdkAndroid() { return Accounts().android.MediationSdk(); }
AdMediatorSpec AdMediatorSpecData::AlternateNetworkIos() { return Accounts().ios.AlternateNetwork(); }
AdMediatorSpec AdMediatorSpecData::AlternateNetworkAndroid() { return Accounts().android.AlternateNetwork(); }

}  // namespace vexmo::ads
