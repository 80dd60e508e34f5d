/*
 * Turns a cross-promotion happening into a campaign that can be asked for placements, games and
 * assets. The constructor parses the custom JSON into the wire structs and copies them into the
 * campaign's own types; it throws when the happening is of another type or something is named
 * twice. The queries are const and search the lists from the front. Those for a given game go
 * through FindCreatives() and give null or something empty when the game is unknown.
 */
#include "ads/crosspromo/CampaignData.h"

#include <algorithm>

#include "ads/crosspromo/HappeningCrossPromoData.h"
#include "backend/happenings/HappeningData.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"

namespace vexmo::ads {

namespace {

using Wire = HappeningCrossPromoData;

// Lookups return the first match, so a second entry of the same name could never be found. The
// exception leaves the constructor, and one repetition thus refuses the whole campaign.
void RefuseRepeated(bool isRepeated, const std::string& name) {
  if (isRepeated) throw std::invalid_argument("the campaign names '" + name + "' twice");
}

PlacementData ReadPlacement(const Wire::Placement& placement) {
  // Bound by position, so the names must follow the order of the members in Wire::Placement.
  const auto& [id, isActive, capping, pacing] = placement;
  // Any time unit other than "day" counts as hours. The minutes are clamped before the cast, since
  // converting a double that is out of range is undefined: 70000 becomes 65535 and -5 becomes 0.
  return {
      UnitType::Interstitial,
      id,
      isActive,
      {capping.active, capping.impressions, capping.timeUnit == "day" ? CappingTimeUnit::Day : CappingTimeUnit::Hour},
      {pacing.active, uint16_t(std::clamp<double>(pacing.minutes, 0, UINT16_MAX))}};
}

CreativeData ReadCreative(const Wire::Creative& creative, const backend::HappeningData& happening) {
  const auto urlOf = [&](const std::string& resource) {
    // A resource that the happening doesn't know gives an empty address and doesn't refuse the
    // campaign.
    const std::string* url = happening.TryGetResourceAssetUrl(resource);
    return url ? *url : "";
  };
  CreativeData data{creative.placements, creative.adjustUrl};
  for (const Wire::LocalisedAsset& each : creative.localisedAssets) {
    const AssetData asset{Locale::Parse(each.locale), urlOf(each.overlayImage), urlOf(each.creativeImage),
                          each.creativeTitle,         each.creativeDescription, each.creativeCta};
    // emplace() reports false when the locale is already there. The parsed locale is the key, so
    // two spellings that parse alike count as a repetition too.
    RefuseRepeated(!data.Assets.emplace(asset.Locale, asset).second, each.locale);
  }
  return data;
}

}  // namespace

CampaignData::CampaignData(const backend::HappeningData& happening)
    : UniqueId(happening.Id), Name(happening.Name), EndTimeUtc(happening.EndTimeUtc()) {
  // Checked before the parsing, because only this type is expected to carry JSON in the shape of
  // Wire.
  if (happening.BaseType != backend::HappeningBaseType::CrossPromotion)
    throw std::invalid_argument(
        "Can not create a CrossPromo CampaignData from a HappeningData that is not of type CrossPromotion!");
  const Wire::Campaign campaign = FromText<Wire>(happening.CustomJson, happening.Name).campaign;

  for (const auto& [id, priority] : campaign.crossPromoteTo) {
    const GameId game = GameId::ParseGameIdString(id);
    // Compares the parsed ids, while the message names the id as it was written.
    RefuseRepeated(std::ranges::count(CrossPromoteTo, game, &PromotedGame::Game) > 0, id);
    CrossPromoteTo.push_back({game, priority});
  }
  // The order can differ from the data and from one construction to the next, so nothing may rely
  // on it.
  Random::Shuffle(CrossPromoteTo);

  for (const Wire::Placement& placement : campaign.availablePlacements.interstitial) {
    // The pointer counts as true when a placement read earlier has this id. This works because
    // each one is added before the next is checked; the creatives below do the same.
    RefuseRepeated(GetPlacement(UnitType::Interstitial, placement.placementId), placement.placementId);
    Placements.push_back(ReadPlacement(placement));
  }
  for (const auto& [id, creative] : campaign.campaignCreatives.games) {
    const GameId game = GameId::ParseGameIdString(id);
    RefuseRepeated(FindCreatives(game), id);
    // Placements and creatives are both filed under Interstitial, the one unit type that is read
    // here.
    GameCreatives.push_back({game, {{UnitType::Interstitial, ReadCreative(creative, happening)}}});
  }
}

// The moment of the end itself already counts as finished.
bool CampaignData::HasFinished() const { return EndTimeUtc <= Clock::UtcNow(); }

// The result points into Placements, so it must not be used after the campaign is gone or that
// list has changed.
const PlacementData* CampaignData::GetPlacement(UnitType unitType, std::string_view placementId) const {
  for (const PlacementData& each : Placements)
    if (each.UnitType == unitType && each.PlacementId == placementId) return &each;
  return nullptr;
}

std::vector<PlacementData> CampaignData::FindPlacements(UnitType unitType,
                                                        const std::function<bool(const PlacementData&)>& filter) const {
  std::vector<PlacementData> found;
  // The filter is asked only about placements of the right type. It must be set, as calling an
  // empty std::function throws. What is found is copied, so it doesn't depend on the campaign
  // afterwards.
  for (const PlacementData& each : Placements)
    if (each.UnitType == unitType && filter(each)) found.push_back(each);
  return found;
}

const GameCreativeData* CampaignData::FindCreatives(const GameId& game) const {
  const auto found = std::ranges::find(GameCreatives, game, &GameCreativeData::Game);
  return found != GameCreatives.end() ? &*found : nullptr;
}

std::vector<GameId> CampaignData::GetGameIdsForPlacement(UnitType unitType, const std::string& placementId) const {
  std::vector<GameId> games;
  // Goes by the creatives and not by CrossPromoteTo, so a game that is only listed there isn't
  // returned.
  for (const GameCreativeData& each : GameCreatives)
    if (std::ranges::count(each.GetEligiblePlacements(unitType), placementId) > 0) games.push_back(each.Game);
  return games;
}

const AssetData* CampaignData::GetAsset(const GameId& game, UnitType unitType, const Locale& locale) const {
  const GameCreativeData* creatives = FindCreatives(game);
  return creatives ? creatives->TryGetAsset(unitType, locale) : nullptr;
}

std::vector<AssetData> CampaignData::FindAssets(UnitType unitType, const std::vector<std::string>& placementIds,
                                                const AssetFilter& filter) const {
  std::vector<AssetData> found;
  // Each game goes through the overload below, so one without a matching placement adds nothing.
  // The result follows the order of GameCreatives.
  for (const GameCreativeData& each : GameCreatives)
    std::ranges::copy(FindAssets(each.Game, unitType, placementIds, filter), std::back_inserter(found));
  return found;
}

std::vector<AssetData> CampaignData::FindAssets(const GameId& game, UnitType unitType,
                                                const std::vector<std::string>& placementIds,
                                                const AssetFilter& filter) const {
  const GameCreativeData* creatives = FindCreatives(game);
  // One shared placement is enough: with the ids A and B asked for and B and C eligible, the
  // search stops at B and the game's assets are filtered. An empty placementIds finds nothing.
  if (!creatives ||
      std::ranges::find_first_of(placementIds, creatives->GetEligiblePlacements(unitType)) == placementIds.end())
    return {};
  return creatives->FindAssets(unitType, filter);
}

std::string CampaignData::GetUserAttributionUrl(const GameId& game, UnitType unitType) const {
  const GameCreativeData* creatives = FindCreatives(game);
  // An unknown game gives an empty address, so callers have to expect one.
  return creatives ? creatives->GetUserAttributionUrl(unitType) : "";
}

}  // namespace vexmo::ads
