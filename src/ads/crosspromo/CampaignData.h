#pragma once

#include "ads/crosspromo/GameCreativeData.h"
#include "engine/core/DateTime.h"

namespace vexmo::backend {
struct HappeningData;
}

namespace vexmo::ads {

struct PromotedGame {
  GameId Game;
  float Priority = 0;
};

// Which of the maker's other apps are promoted, where, and with what.
struct CampaignData {
  std::string UniqueId;
  std::string Name;
  std::vector<PromotedGame> CrossPromoteTo;  // shuffled once, to decide between equals
  std::vector<PlacementData> Placements;
  std::vector<GameCreativeData> GameCreatives;
  DateTime EndTimeUtc;

  CampaignData() = default;
  // Throws for another kind of happening, and for JSON that can't be read or names something twice.
  explicit CampaignData(const backend::HappeningData& happening);

  bool HasFinished() const;
  const PlacementData* GetPlacement(UnitType unitType, std::string_view placementId) const;
  std::vector<PlacementData> FindPlacements(UnitType unitType,
                                            const std::function<bool(const PlacementData&)>& filter) const;
  std::vector<GameId> GetGameIdsForPlacement(UnitType unitType, const std::string& placementId) const;
  const AssetData* GetAsset(const GameId& game, UnitType unitType, const Locale& locale) const;  // of no other locale
  bool HasAsset(const GameId& game, UnitType unitType, const Locale& locale) const {
    return GetAsset(game, unitType, locale);
  }
  // Of the creatives that may come at one of these placements.
  std::vector<AssetData> FindAssets(UnitType unitType, const std::vector<std::string>& placementIds,
                                    const AssetFilter& filter) const;
  std::vector<AssetData> FindAssets(const GameId& game, UnitType unitType, const std::vector<std::string>& placementIds,
                                    const AssetFilter& filter) const;
  std::string GetUserAttributionUrl(const GameId& game, UnitType unitType) const;

 private:
  const GameCreativeData* FindCreatives(const GameId& game) const;
};

}  // namespace vexmo::ads
