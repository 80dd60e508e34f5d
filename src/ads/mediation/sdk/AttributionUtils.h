#pragma once

#include "platform/AdNetwork.h"

namespace vexmo::ads {

// Static and without state, so its method can be passed as a plain revenue handler.
class AttributionUtils {
 public:
  static void PassAdRevenueDataToAttribution(const platform::AdInfo& impression);
};

}  // namespace vexmo::ads
