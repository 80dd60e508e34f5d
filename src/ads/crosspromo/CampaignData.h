#pragma once

#include <map>
#include <optional>

#include "engine/core/DateTime.h"
#include "services/core/GameId.h"
#include "services/core/Locale.h"

namespace vexmo::backend {
struct HappeningData;
}

namespace vexmo::ads {

using services::GameId;
using services::core::Locale;

enum class UnitType { Interstitial, Banner, Grid };  // campaigns have only the first

const char* NameOf(UnitType unitType);

enum class CappingTimeUnit { Hour, Day };

struct CappingData {
  bool IsActive = false;
  uint16_t Impressions = 0;
  CappingTimeUnit TimeUnit = CappingTimeUnit::Hour;
};

struct PacingData {
  bool IsActive = false;
  uint16_t Minutes = 0;  // between two shows
};

// A place in the game where a promotion may come, and how often.
struct PlacementData {
  ads::UnitType UnitType = UnitType::Interstitial;
  std::string PlacementId;
  bool IsActive = false;
  CappingData Capping;
  PacingData Pacing;
};

// A promotion in one language. An address is empty when the happening lacks that picture.
struct AssetData {
  std::string OverlayImageUrl, CreativeImageUrl;
  std::string TitleText, DescriptionText, CtaText;
};

struct CreativeData {
  std::vector<std::string> PlacementIds;
  std::string AttributionUrl;  // for those who don't have the app
  std::map<Locale, AssetData> Assets;
};

struct GameCreativeData {
  GameId Game;
  std::map<UnitType, CreativeData> Creatives;
};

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
  std::vector<GameId> GetGameIdsForPlacement(UnitType unitType, const std::string& placementId) const;
  const AssetData* GetAsset(const GameId& game, UnitType unitType, const Locale& locale) const;  // of no other locale
  std::string GetUserAttributionUrl(const GameId& game, UnitType unitType) const;

 private:
  const CreativeData* GetCreative(const GameId& game, UnitType unitType) const;
};

}  // namespace vexmo::ads
