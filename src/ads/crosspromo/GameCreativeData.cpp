/*
 * Looks up placements and assets in one app's creatives, for a single unit type or across the
 * types it has. The lookups by type go through Of, which answers with an empty creative for an
 * absent type, so they need no check of their own.
 */
#include "ads/crosspromo/GameCreativeData.h"

#include <algorithm>

namespace vexmo::ads {

std::vector<AssetData> CreativeData::FindAssets(const AssetFilter& filter) const {
  std::vector<AssetData> found;
  for (const auto& [locale, asset] : Assets)
    if (filter(asset)) found.push_back(asset);
  return found;
}

const CreativeData& GameCreativeData::Of(UnitType unitType) const {
  // Static because callers receive references and pointers into the result, which must outlive
  // this call.
  static const CreativeData none;
  return Creatives.contains(unitType) ? Creatives.at(unitType) : none;
}

std::vector<std::string> GameCreativeData::GetAllEligiblePlacements() const {
  std::vector<std::string> ids;
  for (const auto& [unitType, creative] : Creatives) std::ranges::copy(creative.PlacementIds, std::back_inserter(ids));
  return ids;
}

std::vector<AssetData> GameCreativeData::FindAssets(const AssetFilter& filter) const {
  std::vector<AssetData> found;
  for (const auto& [unitType, creative] : Creatives)
    std::ranges::copy(creative.FindAssets(filter), std::back_inserter(found));
  return found;
}

}  // namespace vexmo::ads
