#pragma once

#include "ads/crosspromo/CampaignData.h"
#include "engine/data/Fields.h"

namespace vexmo::ads {

struct PlacementStatistics {
  ads::UnitType UnitType = UnitType::Interstitial;
  std::string PlacementId;
  DateTime LastShown;
  int Impressions = 0;  // since the last quiet hour or day

  static constexpr auto Fields() {
    using P = PlacementStatistics;
    return FieldTable(Field("_unitType", &P::UnitType), Field("_placementId", &P::PlacementId),
                      Field("_lastShown", &P::LastShown), Field("_impressions", &P::Impressions));
  }
};

struct CampaignStatistics {
  std::map<std::string, int> GameImpressions;
  std::vector<PlacementStatistics> Placements;  // those that have been shown
  DateTime EndTimeUtc;

  static constexpr auto Fields() {
    using C = CampaignStatistics;
    return FieldTable(Field("_gameImpressions", &C::GameImpressions), Field("_placements", &C::Placements),
                      Field("_endTimeUtc", &C::EndTimeUtc));
  }
};

// What this device has shown of the campaigns that still run, by their ids.
struct CrossPromoStatistics {
  std::map<std::string, CampaignStatistics> Campaigns;

  static constexpr auto Fields() { return FieldTable(Field("_campaigns", &CrossPromoStatistics::Campaigns)); }
};

}  // namespace vexmo::ads
