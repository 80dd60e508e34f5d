#include "ads/crosspromo/PlacementData.h"

#include <fmt/format.h>

namespace vexmo::ads {

namespace {
const char* FlagText(bool flag) { return flag ? "True" : "False"; }
}  // namespace

const char* NameOf(UnitType unitType) {
  return unitType == UnitType::Interstitial ? "Interstitial" : unitType == UnitType::Banner ? "Banner" : "Grid";
}

std::string CappingData::ToString() const {
  return fmt::format("[Capping] IsActive: {} - {} impressions / {}", FlagText(IsActive), Impressions,
                     TimeUnit == CappingTimeUnit::Day ? "Day" : "Hour");
}

std::string PacingData::ToString() const {
  return fmt::format("[Pacing] IsActive: {} - 1 impression / {} min.", FlagText(IsActive), Minutes);
}

std::string PlacementData::ToString() const {
  return fmt::format("[Placement] UnitType:{} IsActive:{} Id:{}", NameOf(UnitType), FlagText(IsActive), PlacementId);
}

}  // namespace vexmo::ads
