/*
 * Hands the revenue of one ad impression to attribution, with its network, unit and placement, and
 * with "USD" as a fixed currency.
 */
#include "ads/mediation/sdk/AttributionUtils.h"

#include "platform/Attribution.h"

namespace vexmo::ads {

void AttributionUtils::PassAdRevenueDataToAttribution(const platform::AdInfo& impression) {
  platform::Attribution::Get().TrackAdRevenue(
      {"mediation_sdk", impression.revenue, "USD", impression.network, impression.unitId, impression.placement});
}

}  // namespace vexmo::ads
