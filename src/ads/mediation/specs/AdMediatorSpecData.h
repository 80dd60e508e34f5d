/*
 * Gives static access to the specs of the asset named "AdMediationAccounts", so that callers
 * needn't hold it. A call looks the asset up by name and has the spec built anew.
 */
#pragma once

#include "ads/mediation/specs/AdMediationAccounts.h"

namespace vexmo::ads {

// The accounts that the game is shipped with.
class AdMediatorSpecData {
 public:
  static AdMediatorSpec MediationSdkIos() { return Accounts().GetMediationSdkIos(); }
  static AdMediatorSpec MediationSdkAndroid() { return Accounts().GetMediationSdkAndroid(); }
  static AdMediatorSpec AlternateNetworkIos() { return Accounts().GetAlternateNetworkIos(); }
  static AdMediatorSpec AlternateNetworkAndroid() { return Accounts().GetAlternateNetworkAndroid(); }
  static AdMediatorSpec GetAdMediatorSpec() { return MediationSdkAndroid(); }

 private:
  // The reference stays in here; the specs returned above are values that don't point into the
  // asset.
  static const AdMediationAccounts& Accounts() { return Assets::Named<AdMediationAccounts>("AdMediationAccounts"); }
};

}  // namespace vexmo::ads
