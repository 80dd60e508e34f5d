/*
 * Decides whether a placement may show a promotion and for which app, and remembers what has been
 * shown. A question passes the campaign, the placement's switch, its pacing and its cap before an
 * app and its pictures are chosen; the first test that fails gives the answer. UpdateShown has to
 * be told of a show, because pacing, capping and the choice of app rest on the counts it keeps and
 * saves.
 */
#include "ads/crosspromo/CrossPromoModel.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Strings.h"

namespace vexmo::ads {

namespace {

constexpr const char* StatisticsKey = "CrossPromoStatistics";

PlacementAnswer Unknown(fmt::format_string<const std::string&> line, const std::string& placementId) {
  Log::Information("[CrossPromoModel] {}", fmt::format(line, placementId));
  return {};
}

}  // namespace

// The names are indexed by the enum's value, so their order has to follow that of PlacementStatus.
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
  if (!_campaign)
    return Unknown(
        "GetPlacementStatusAndAssets call for placementId '<color=white>{}</color>': <color=yellow>No campaign "
        "available, returning 'Unknown'.</color>",
        placementId);
  if (_campaign->HasFinished())
    return Unknown(
        "PlacementStatusAndAssets call for placementId ‘<color=white>{}’:</color><color=yellow> Current campaign has "
        "finished, returning ‘Unknown’.</color>",
        placementId);
  const PlacementData* placement = _campaign->GetPlacement(unitType, placementId);
  if (!placement)
    return Unknown(
        "GetPlacementStatusAndAssets for placementId '<color=white>{}</color>': <color=yellow>Placement data missing, "
        "returning 'Unknown'.</color>",
        placementId);
  if (!placement->IsActive) return {PlacementStatus::NotActive};
  // Pacing comes before the cap, so a placement held by both answers Paced, and IsCapped doesn't
  // get to reset a count while the pause lasts.
  if (IsPaced(*placement)) return {PlacementStatus::Paced};
  if (IsCapped(*placement)) return {PlacementStatus::Capped};
  return ChooseAsset(*placement, locale);
}

PlacementAnswer CrossPromoModel::ChooseAsset(const PlacementData& placement, const Locale& locale) {
  const GameId game = GetNextGameIdForPlacement(placement.UnitType, placement.PlacementId, locale);
  if (game == GameId::Unknown()) return {};
  const AssetData* asset = _campaign->GetAsset(game, placement.UnitType, locale);
  // Both pictures are needed; with one missing the answer is Unknown, though it still names the
  // app.
  if (asset && !asset->CreativeImageUrl.empty() && !asset->OverlayImageUrl.empty())
    return {PlacementStatus::Ready, game, *asset};

  Log::Warning("[CrossPromoModel] {} for '{}' - '{}' - '{}' - '{}'.",
               asset ? "Asset data 'CreativeImageUrl' or 'OverlayImageUrl' is/are null or empty"
                     : "Could not find the asset data",
               game.ToString(), NameOf(placement.UnitType), placement.PlacementId, UpperCase(locale.ToString()));
  return {PlacementStatus::Unknown, game};
}

// With a pause of 30 minutes, a show exactly 30 minutes ago still holds the placement, while one
// 31 minutes ago doesn't. A placement without a record in this campaign isn't paced.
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
  // The time since the last show in days or hours. With a limit of 3 a day, three shows and the
  // last one 6 hours ago, it is 0.25, so the placement is capped. From 1 upwards the record is
  // reset and the placement is free.
  const double units = placement.Capping.TimeUnit == CappingTimeUnit::Day ? quiet.TotalDays() : quiet.TotalHours();
  const bool isReached = record->Impressions >= placement.Capping.Impressions;
  Log::Information("[CrossPromoModel] Is capped? {0} id: {1} sinceLastOfUnit: {2} hasReachedImpressionsLimit: {3}",
                   units < 1 && isReached, placement.PlacementId, units, isReached);
  if (units < 1) return isReached;
  ResetPlacementStatistics(*record);
  return false;
}

void CrossPromoModel::ResetPlacementStatistics(PlacementStatistics& record) {
  record.Impressions = 0;
  record.LastShown = {};
  Log::Information("[CrossPromoModel] Statistics reset for placement. lastShown: {0} impressions: {1}",
                   record.LastShown.ToString(DateTime::RoundTripPattern), record.Impressions);
  Save();
}

// The app whose share of the shows lags furthest behind its priority.
GameId CrossPromoModel::GetNextGameIdForPlacement(UnitType unitType, const std::string& placementId,
                                                  const Locale& locale) {
  const auto eligible = _campaign->GetGameIdsForPlacement(unitType, placementId);
  // A sole candidate is returned without a look at its pictures; ChooseAsset tests them
  // afterwards.
  if (eligible.size() == 1) return eligible.front();

  // A copy, because operator[] below adds a zero for an app not yet shown, and that would
  // otherwise get into the stored counts.
  auto impressions = GetOrCreateCampaign().GameImpressions;
  float total = 0;
  for (const auto& [game, count] : impressions) total += float(count);

  GameId next;
  float lowestScore = std::numeric_limits<float>::max();
  for (const auto& [game, priority] : _campaign->CrossPromoteTo) {
    if (std::ranges::count(eligible, game) == 0 || !_campaign->HasAsset(game, unitType, locale)) continue;
    // Share of the shows less the priority. With priorities 0.7 and 0.3 and 8 and 2 shows, the
    // scores are 0.8 - 0.7 = 0.1 and 0.2 - 0.3 = -0.1, so the second app is next. Before the first
    // show the highest priority wins.
    const float score = (total == 0 ? 0 : float(impressions[game.ToString()]) / total) - priority;
    // On a tie the earlier app stays, so the shuffled order of CrossPromoteTo decides.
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
  const auto isWanted = [&](const AssetData& asset) { return asset.Locale == locale || asset.IsDefault(); };
  for (const AssetData& asset : _campaign->FindAssets(UnitType::Interstitial, placementIds, isWanted))
    for (const std::string& url : {asset.CreativeImageUrl, asset.OverlayImageUrl})
      if (!url.empty() && std::ranges::count(urls, url) == 0) urls.push_back(url);
  return urls;
}

void CrossPromoModel::UpdateShown(const GameId& game, UnitType unitType, const std::string& placementId) {
  const PlacementData* placement = _campaign ? _campaign->GetPlacement(unitType, placementId) : nullptr;
  if (!placement) return;
  Log::Information("[CrossPromoModel] Placement shown. unitType: {0} Id: {1}", NameOf(unitType), placementId);
  PlacementStatistics* record = FindRecord(*placement);
  // The first show of a placement in this campaign makes its record. The pointer goes into a
  // vector, so it holds only until another record is added.
  if (!record) record = &GetOrCreateCampaign().Placements.emplace_back(PlacementStatistics{unitType, placementId});
  record->LastShown = Clock::UtcNow();
  ++record->Impressions;
  Log::Information("[CrossPromoModel] Statistics updated for placement. lastShown: {0} impressions: {1}",
                   record->LastShown.ToString(DateTime::RoundTripPattern), record->Impressions);
  Log::Information("[CrossPromoModel] Statistics updated. gameId: {0}", game.ToString());
  // Counted by app over the whole campaign, not by placement, since the choice of the next app
  // weighs these totals.
  ++GetOrCreateCampaign().GameImpressions[game.ToString()];
  Save();
}

// Drops the records of campaigns that have ended, then finds or adds the current one's. An entry
// that exists is left as it is by try_emplace, with its counts and its stored end time.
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
