#include "ads/crosspromo/CampaignData.h"

#include <algorithm>

#include "ads/crosspromo/HappeningCrossPromoData.h"
#include "backend/happenings/HappeningData.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"

namespace vexmo::ads {

namespace {

using Wire = HappeningCrossPromoData;

void RefuseRepeated(bool isRepeated, const std::string& name) {
  if (isRepeated) throw std::invalid_argument("the campaign names '" + name + "' twice");
}

PlacementData ReadPlacement(const Wire::Placement& placement) {
  const auto& [id, isActive, capping, pacing] = placement;
  return {
      UnitType::Interstitial,
      id,
      isActive,
      {capping.active, capping.impressions, capping.timeUnit == "day" ? CappingTimeUnit::Day : CappingTimeUnit::Hour},
      {pacing.active, uint16_t(std::clamp<double>(pacing.minutes, 0, UINT16_MAX))}};
}

CreativeData ReadCreative(const Wire::Creative& creative, const backend::HappeningData& happening) {
  const auto urlOf = [&](const std::string& resource) {
    const std::string* url = happening.TryGetResourceAssetUrl(resource);
    return url ? *url : "";
  };
  CreativeData data{creative.placements, creative.adjustUrl};
  for (const Wire::LocalisedAsset& each : creative.localisedAssets) {
    const AssetData asset{urlOf(each.overlayImage), urlOf(each.creativeImage), each.creativeTitle,
                          each.creativeDescription, each.creativeCta};
    RefuseRepeated(!data.Assets.emplace(Locale::Parse(each.locale), asset).second, each.locale);
  }
  return data;
}

}  // namespace

const char* NameOf(UnitType unitType) {
  return unitType == UnitType::Interstitial ? "Interstitial" : unitType == UnitType::Banner ? "Banner" : "Grid";
}

CampaignData::CampaignData(const backend::HappeningData& happening)
    : UniqueId(happening.Id), Name(happening.Name), EndTimeUtc(happening.EndTimeUtc()) {
  if (happening.BaseType != backend::HappeningBaseType::CrossPromotion)
    throw std::invalid_argument(
        "Can not create a CrossPromo CampaignData from a HappeningData that is not of type CrossPromotion!");
  const Wire::Campaign campaign = FromText<Wire>(happening.CustomJson, happening.Name).campaign;

  for (const auto& [id, priority] : campaign.crossPromoteTo) {
    const GameId game = GameId::ParseGameIdString(id);
    RefuseRepeated(std::ranges::count(CrossPromoteTo, game, &PromotedGame::Game) > 0, id);
    CrossPromoteTo.push_back({game, priority});
  }
  Random::Shuffle(CrossPromoteTo);

  for (const Wire::Placement& placement : campaign.availablePlacements.interstitial) {
    RefuseRepeated(GetPlacement(UnitType::Interstitial, placement.placementId), placement.placementId);
    Placements.push_back(ReadPlacement(placement));
  }
  for (const auto& [id, creative] : campaign.campaignCreatives.games) {
    const GameId game = GameId::ParseGameIdString(id);
    RefuseRepeated(GetCreative(game, UnitType::Interstitial), id);
    GameCreatives.push_back({game, {{UnitType::Interstitial, ReadCreative(creative, happening)}}});
  }
}

bool CampaignData::HasFinished() const { return EndTimeUtc <= Clock::UtcNow(); }

const PlacementData* CampaignData::GetPlacement(UnitType unitType, std::string_view placementId) const {
  for (const PlacementData& each : Placements)
    if (each.UnitType == unitType && each.PlacementId == placementId) return &each;
  return nullptr;
}

const CreativeData* CampaignData::GetCreative(const GameId& game, UnitType unitType) const {
  const auto found = std::ranges::find(GameCreatives, game, &GameCreativeData::Game);
  return found != GameCreatives.end() && found->Creatives.contains(unitType) ? &found->Creatives.at(unitType) : nullptr;
}

std::vector<GameId> CampaignData::GetGameIdsForPlacement(UnitType unitType, const std::string& placementId) const {
  std::vector<GameId> games;
  for (const auto& [game, creatives] : GameCreatives)
    if (creatives.contains(unitType) && std::ranges::count(creatives.at(unitType).PlacementIds, placementId) > 0)
      games.push_back(game);
  return games;
}

const AssetData* CampaignData::GetAsset(const GameId& game, UnitType unitType, const Locale& locale) const {
  const CreativeData* creative = GetCreative(game, unitType);
  return creative && creative->Assets.contains(locale) ? &creative->Assets.at(locale) : nullptr;
}

std::string CampaignData::GetUserAttributionUrl(const GameId& game, UnitType unitType) const {
  const CreativeData* creative = GetCreative(game, unitType);
  return creative ? creative->AttributionUrl : "";
}

}  // namespace vexmo::ads
