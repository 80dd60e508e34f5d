/*
 * Puts an ad's details into one line of text, and makes HouseAds the network that Make returns.
 */
#include "platform/AdNetwork.h"

#include "platform/HouseAds.h"

namespace vexmo::platform {

std::string AdInfo::ToString() const {
  return fmt::format("[AdInfo unit: {}, network: {}, placement: {}, revenue: {}]", unitId, network, placement, revenue);
}

std::unique_ptr<AdNetwork> AdNetwork::Make() { return std::make_unique<HouseAds>(); }

}  // namespace vexmo::platform
