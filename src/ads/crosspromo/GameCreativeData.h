#pragma once

#include <functional>
#include <map>
#include <vector>

#include "ads/crosspromo/PlacementData.h"
#include "services/core/GameId.h"
#include "services/core/Locale.h"

namespace vexmo::ads {

using services::GameId;
using services::core::Locale;

// A promotion in one language. An address is empty when the happening lacks that picture.
struct AssetData {
  ads::Locale Locale = Locale::Default;
  std::string OverlayImageUrl, CreativeImageUrl;
  std::string TitleText, DescriptionText, CtaText;

  bool IsDefault() const { return Locale == Locale::Default; }
};

using AssetFilter = std::function<bool(const AssetData&)>;

// An app's promotion for one type of unit.
struct CreativeData {
  std::vector<std::string> PlacementIds;
  std::string AttributionUrl;  // for those who don't have the app
  std::map<Locale, AssetData> Assets;

  bool HasAsset(const Locale& locale) const { return Assets.contains(locale); }
  const AssetData* GetAsset(const Locale& locale) const { return HasAsset(locale) ? &Assets.at(locale) : nullptr; }
  std::vector<AssetData> FindAssets(const AssetFilter& filter) const;
};

// All promotions of one app. A type of unit that it lacks has no placements and no assets.
struct GameCreativeData {
  GameId Game;
  std::map<UnitType, CreativeData> Creatives;

  const std::vector<std::string>& GetEligiblePlacements(UnitType unitType) const { return Of(unitType).PlacementIds; }
  std::vector<std::string> GetAllEligiblePlacements() const;
  std::vector<AssetData> FindAssets(UnitType unitType, const AssetFilter& filter) const {
    return Of(unitType).FindAssets(filter);
  }
  std::vector<AssetData> FindAssets(const AssetFilter& filter) const;
  bool HasAsset(UnitType unitType, const Locale& locale) const { return Of(unitType).HasAsset(locale); }
  const AssetData* TryGetAsset(UnitType unitType, const Locale& locale) const { return Of(unitType).GetAsset(locale); }
  const std::string& GetUserAttributionUrl(UnitType unitType) const { return Of(unitType).AttributionUrl; }

 private:
  const CreativeData& Of(UnitType unitType) const;
};

}  // namespace vexmo::ads
