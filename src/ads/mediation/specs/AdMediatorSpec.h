/*
 * Describes an account with an ad network as plain data, together with a table that gives the
 * networks' names.
 */
#pragma once

#include <array>
#include <string>

#include "engine/core/Enumeration.h"

namespace vexmo::ads {

enum class MediationNetwork { AlternateNetwork, MediationSdk };
// A new enumerator needs its pair here too, as nothing adds it by itself.
constexpr auto Enumerators(MediationNetwork) {
  return std::to_array<std::pair<std::string_view, MediationNetwork>>(
      {{"AlternateNetwork", MediationNetwork::AlternateNetwork}, {"MediationSdk", MediationNetwork::MediationSdk}});
}

// The game's account with a network, on one platform.
struct AdMediatorSpec {
  // The type is qualified because the member of the same name hides it inside the struct.
  ads::MediationNetwork MediationNetwork = ads::MediationNetwork::MediationSdk;
  std::string AppKey, InterstitialAdUnitId, RewardedAdUnitId, BannerAdUnitId;
};

}  // namespace vexmo::ads
