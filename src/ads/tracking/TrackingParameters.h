/*
 * Collects the name and variables of an advertising event through chained calls. They all pass
 * through one template that adds a key with its value, and Build copies the result out. The keys
 * are fixed here, so callers choose just the values.
 */
#pragma once

#include "ads/mediation/specs/AdMediatorSpec.h"
#include "connector/Tracks.h"

namespace vexmo::ads {

// One event about an advertisement, with its variables in the order of their adding.
struct TrackingParameters {
  class Builder;

  std::string EventName;
  connector::TrackVars TrackVars;

  std::string ToString() const;
};

// Builder("Load").WithBanner().WithLoadSuccessful(false) gives the event "Load" with Banner true
// and LoadSuccessful false. A flag that wasn't called for is absent and not false: this event has
// no key Rewarded.
class TrackingParameters::Builder {
 public:
  explicit Builder(std::string eventName) : _parameters{std::move(eventName)} {}

  Builder& WithBanner() { return With("Banner", true); }
  Builder& WithInterstitial() { return With("Interstitial", true); }
  Builder& WithRewarded() { return With("Rewarded", true); }
  Builder& WithLoadSuccessful(bool isSo) { return With("LoadSuccessful", isSo); }
  Builder& WithDisplaySuccessful(bool isSo) { return With("DisplaySuccessful", isSo); }
  // A missing info is passed on with its key and isn't skipped here.
  Builder& WithAdInfo(const std::optional<std::string>& info) { return With("AdInfo", info); }
  Builder& WithPlacementId(const std::string& id) { return With("PlacementId", id); }
  Builder& WithAdClicked() { return With("AdClicked", true); }
  Builder& WithAdHidden() { return With("AdHidden", true); }
  Builder& WithAdCollapsed() { return With("AdCollapsed", true); }
  Builder& WithAdExpanded() { return With("AdExpanded", true); }
  Builder& WithRewardReceived(bool isSo) { return With("AdRewardReceived", isSo); }
  // AdTracking::TrackEvent calls this just before Build, so its callers needn't.
  Builder& WithMediationNetwork(MediationNetwork network) { return With("MediationNetwork", NameOf(network)); }

  TrackingParameters Build() const { return _parameters; }

 private:
  // Value is deduced, so a bool or an optional reaches Add as it is and not as text.
  template <class Value>
  Builder& With(const char* key, const Value& value) {
    _parameters.TrackVars.Add(key, value);
    return *this;
  }

  TrackingParameters _parameters;
};

}  // namespace vexmo::ads
