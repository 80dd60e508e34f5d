/*
 * Fills in a spec through calls that can be chained in any order. They write to one spec held
 * inside, and what isn't set keeps the defaults: MediationSdk and empty strings.
 */
#pragma once

#include "ads/mediation/specs/AdMediatorSpec.h"

namespace vexmo::ads {

class AdMediatorSpecBuilder {
 public:
  AdMediatorSpecBuilder& SetMediationNetwork(MediationNetwork network) { return Set(_spec.MediationNetwork, network); }
  AdMediatorSpecBuilder& SetAppKey(std::string key) { return Set(_spec.AppKey, std::move(key)); }
  AdMediatorSpecBuilder& SetInterstitialAdUnitId(std::string id) {
    return Set(_spec.InterstitialAdUnitId, std::move(id));
  }
  AdMediatorSpecBuilder& SetRewardedAdUnitId(std::string id) { return Set(_spec.RewardedAdUnitId, std::move(id)); }
  AdMediatorSpecBuilder& SetBannerAdUnitId(std::string id) { return Set(_spec.BannerAdUnitId, std::move(id)); }

  // Hands out a copy, so later calls on the builder don't reach a spec that was already built.
  AdMediatorSpec Build() const { return _spec; }

 private:
  // Value is deduced from both arguments, so they must have exactly the member's type.
  template <class Value>
  AdMediatorSpecBuilder& Set(Value& member, Value value) {
    member = std::move(value);
    return *this;
  }

  AdMediatorSpec _spec;
};

}  // namespace vexmo::ads
