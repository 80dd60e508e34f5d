#include "ads/crosspromo/CrossPromoModel.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Strings.h"

namespace vexmo::ads {

namespace {

constexpr const char* StatisticsKey = "CrossPromoStatistics";

PlacementAnswer Unknown(const std::string& placementId, std::string_view reason) {
  Log::Information("[CrossPromoModel] GetPlacementStatusAndAssets call for placementId '{}': {}, returning 'Unknown'.",
                   placementId, reason);
  return {};
}

}  // namespace

const char* NameOf(PlacementStatus status) {
  constexpr const char* names[] = {"Unknown", "NotActive", "Capped", "Paced", "Ready"};
  return names[int(status)];
}

CrossPromoModel::CrossPromoModel(const std::filesystem::path& folder)
    : _store(folder), _statistics(_store.Get<CrossPromoStatistics>(StatisticsKey)) {}

void CrossPromoModel::SetCampaign(std::optional<CampaignData> campaign) {
  Log::Information("[CrossPromoModel] Setting campaign to '{}'", campaign ? campaign->Name : "");
  _campaign = std::move(campaign);
}

PlacementAnswer CrossPromoModel::GetPlacementStatusAndAssets(UnitType unitType, const std::string& placementId,
                                                             const Locale& locale) {
  if (!_campaign) return Unknown(placementId, "No campaign available");
  if (_campaign->HasFinished()) return Unknown(placementId, "Current campaign has finished");
  const PlacementData* placement = _campaign->GetPlacement(unitType, placementId);
  if (!placement) return Unknown(placementId, "Placement data missing");
  if (!placement->IsActive) return {PlacementStatus::NotActive};
  if (IsPaced(*placement)) return {PlacementStatus::Paced};
  if (IsCapped(*placement)) return {PlacementStatus::Capped};
  return ChooseAsset(*placement, locale);
}

PlacementAnswer CrossPromoModel::ChooseAsset(const PlacementData& placement, const Locale& locale) {
  const GameId game = GetNextGameIdForPlacement(placement, locale);
  if (game == GameId::Unknown()) return {};
  const AssetData* asset = _campaign->GetAsset(game, placement.UnitType, locale);
  if (asset && !asset->CreativeImageUrl.empty() && !asset->OverlayImageUrl.empty())
    return {PlacementStatus::Ready, game, *asset};

  Log::Warning("[CrossPromoModel] {} for '{}' - '{}' - '{}' - '{}'.",
               asset ? "Asset data 'CreativeImageUrl' or 'OverlayImageUrl' is/are null or empty"
                     : "Could not find the asset data",
               game.ToString(), NameOf(placement.UnitType), placement.PlacementId, UpperCase(locale.ToString()));
  return {PlacementStatus::Unknown, game};
}

bool CrossPromoModel::IsPaced(const PlacementData& placement) {
  if (!placement.Pacing.IsActive) return false;
  const PlacementStatistics* record = FindRecord(placement);
  const bool isPaced = record && (Clock::UtcNow() - record->LastShown).TotalMinutes() <= placement.Pacing.Minutes;
  Log::Information("[CrossPromoModel] Is paced? {} id: {}", isPaced, placement.PlacementId);
  return isPaced;
}

// The count starts anew only after a whole hour or day without a show.
bool CrossPromoModel::IsCapped(const PlacementData& placement) {
  PlacementStatistics* record = placement.Capping.IsActive ? FindRecord(placement) : nullptr;
  if (!record) return false;
  const TimeSpan quiet = Clock::UtcNow() - record->LastShown;
  const double units = placement.Capping.TimeUnit == CappingTimeUnit::Day ? quiet.TotalDays() : quiet.TotalHours();
  const bool isReached = record->Impressions >= placement.Capping.Impressions;
  Log::Information("[CrossPromoModel] Is capped? {0} id: {1} sinceLastOfUnit: {2} hasReachedImpressionsLimit: {3}",
                   units < 1 && isReached, placement.PlacementId, units, isReached);
  if (units < 1) return isReached;

  record->Impressions = 0;
  record->LastShown = {};
  Save();
  return false;
}

// The app whose share of the shows lags furthest behind its priority.
GameId CrossPromoModel::GetNextGameIdForPlacement(const PlacementData& placement, const Locale& locale) {
  const auto eligible = _campaign->GetGameIdsForPlacement(placement.UnitType, placement.PlacementId);
  if (eligible.size() == 1) return eligible.front();

  auto impressions = GetOrCreateCampaign().GameImpressions;
  float total = 0;
  for (const auto& [game, count] : impressions) total += float(count);

  GameId next;
  float lowestScore = std::numeric_limits<float>::max();
  for (const auto& [game, priority] : _campaign->CrossPromoteTo) {
    if (std::ranges::count(eligible, game) == 0 || !_campaign->GetAsset(game, placement.UnitType, locale)) continue;
    const float score = (total == 0 ? 0 : float(impressions[game.ToString()]) / total) - priority;
    if (score >= lowestScore) continue;
    lowestScore = score;
    next = game;
  }
  return next;
}

std::vector<std::string> CrossPromoModel::GetAssetsUrlsForPlacements(const std::vector<std::string>& placementIds,
                                                                     const Locale& locale) const {
  std::vector<std::string> urls;
  if (!_campaign) return urls;
  const auto addPicturesOf = [&](const AssetData* asset) {
    if (!asset) return;
    for (const std::string& url : {asset->CreativeImageUrl, asset->OverlayImageUrl})
      if (!url.empty() && std::ranges::count(urls, url) == 0) urls.push_back(url);
  };
  for (const std::string& placementId : placementIds)
    for (const GameId& game : _campaign->GetGameIdsForPlacement(UnitType::Interstitial, placementId)) {
      addPicturesOf(_campaign->GetAsset(game, UnitType::Interstitial, locale));
      addPicturesOf(_campaign->GetAsset(game, UnitType::Interstitial, Locale::Default));
    }
  return urls;
}

void CrossPromoModel::UpdateShown(const GameId& game, UnitType unitType, const std::string& placementId) {
  const PlacementData* placement = _campaign ? _campaign->GetPlacement(unitType, placementId) : nullptr;
  if (!placement) return;
  Log::Information("[CrossPromoModel] Placement shown. unitType: {0} Id: {1}", NameOf(unitType), placementId);
  PlacementStatistics* record = FindRecord(*placement);
  if (!record) record = &GetOrCreateCampaign().Placements.emplace_back(PlacementStatistics{unitType, placementId});
  record->LastShown = Clock::UtcNow();
  ++record->Impressions;
  ++GetOrCreateCampaign().GameImpressions[game.ToString()];
  Save();
}

CampaignStatistics& CrossPromoModel::GetOrCreateCampaign() {
  auto& campaigns = _statistics.Campaigns;
  std::erase_if(campaigns, [](const auto& each) { return each.second.EndTimeUtc <= Clock::UtcNow(); });
  return campaigns.try_emplace(_campaign->UniqueId, CampaignStatistics{.EndTimeUtc = _campaign->EndTimeUtc})
      .first->second;
}

PlacementStatistics* CrossPromoModel::FindRecord(const PlacementData& placement) {
  for (PlacementStatistics& each : GetOrCreateCampaign().Placements)
    if (each.UnitType == placement.UnitType && each.PlacementId == placement.PlacementId) return &each;
  return nullptr;
}

void CrossPromoModel::Save() { _store.Put(StatisticsKey, _statistics); }

}  // namespace vexmo::ads
