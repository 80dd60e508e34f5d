/*
 * Holds the verdict on a placement and the model that gives it. Callers set a campaign, ask for a
 * placement's status and report a show with UpdateShown, which feeds the next verdict. Asking for
 * the status isn't const, as it may tidy or reset the statistics.
 */
#pragma once

#include <optional>

#include "ads/crosspromo/CrossPromoStatistics.h"
#include "connector/FileOnlyPersistence.h"

namespace vexmo::ads {

// NameOf looks the names up by these values, so a new one needs its name at the same position.
enum class PlacementStatus { Unknown, NotActive, Capped, Paced, Ready };

const char* NameOf(PlacementStatus status);

struct PlacementAnswer {
  PlacementStatus Status = PlacementStatus::Unknown;
  // Can be set without Ready, when an app was chosen but its pictures are lacking.
  GameId Game;
  std::optional<AssetData> Asset;  // when it is ready
};

// Decides whether a placement may show a promotion, and whose, from what has been shown before.
class CrossPromoModel {
 public:
  explicit CrossPromoModel(const std::filesystem::path& folder);

  const std::optional<CampaignData>& Campaign() const { return _campaign; }
  void SetCampaign(std::optional<CampaignData> campaign);

  PlacementAnswer GetPlacementStatusAndAssets(UnitType unitType, const std::string& placementId, const Locale& locale);
  std::vector<std::string> GetAssetsUrlsForPlacements(const std::vector<std::string>& placementIds,
                                                      const Locale& locale) const;
  void UpdateShown(const GameId& game, UnitType unitType, const std::string& placementId);

  // These, and the private ones, need a campaign.
  bool IsPaced(const PlacementData& placement);
  bool IsCapped(const PlacementData& placement);
  GameId GetNextGameIdForPlacement(UnitType unitType, const std::string& placementId, const Locale& locale);

 private:
  void ResetPlacementStatistics(PlacementStatistics& record);
  PlacementAnswer ChooseAsset(const PlacementData& placement, const Locale& locale);
  CampaignStatistics& GetOrCreateCampaign();
  PlacementStatistics* FindRecord(const PlacementData& placement);
  void Save();

  // Declared before _statistics, which the constructor reads from it; members are initialised in
  // this order.
  connector::FileOnlyPersistence _store;
  CrossPromoStatistics _statistics;
  std::optional<CampaignData> _campaign;
};

}  // namespace vexmo::ads
