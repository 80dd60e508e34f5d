/*
 * Sends advertising events through one static call, which tags them with the network fixed here.
 */
#pragma once

#include "ads/tracking/TrackingParameters.h"

namespace vexmo::ads {

class AdTracking {
 public:
  static constexpr auto MediationNetwork = ads::MediationNetwork::MediationSdk;

  static void TrackEvent(TrackingParameters::Builder builder);
};

}  // namespace vexmo::ads
