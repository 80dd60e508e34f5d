/*
 * Gives unit types and placement settings a readable form. PlacementData's text leaves out its
 * capping and pacing, which have a ToString of their own.
 */
#include "ads/crosspromo/PlacementData.h"

#include <fmt/format.h>

#include "services/extensions/StringExtensions.h"

namespace vexmo::ads {

const char* NameOf(UnitType unitType) {
  // Grid is the fallback, so a new unit type would be called "Grid" until it gets a case here.
  return unitType == UnitType::Interstitial ? "Interstitial" : unitType == UnitType::Banner ? "Banner" : "Grid";
}

std::string CappingData::ToString() const {
  // With 3 impressions and Day, the text ends in "3 impressions / Day".
  return fmt::format("[Capping] IsActive: {} - {} impressions / {}", services::TrueOrFalse(IsActive), Impressions,
                     TimeUnit == CappingTimeUnit::Day ? "Day" : "Hour");
}

std::string PacingData::ToString() const {
  return fmt::format("[Pacing] IsActive: {} - 1 impression / {} min.", services::TrueOrFalse(IsActive), Minutes);
}

std::string PlacementData::ToString() const {
  return fmt::format("[Placement] UnitType:{} IsActive:{} Id:{}", NameOf(UnitType), services::TrueOrFalse(IsActive),
                     PlacementId);
}

}  // namespace vexmo::ads
