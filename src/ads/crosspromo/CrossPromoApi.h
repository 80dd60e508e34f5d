#pragma once

#include "ads/assets/AssetManagerApi.h"
#include "ads/crosspromo/CrossPromoModel.h"
#include "ads/crosspromo/IUnit.h"
#include "backend/happenings/HappeningData.h"
#include "services/singletons/Singleton.h"
#include "ui/overlays/Cover.h"

namespace vexmo::backend {
class HappeningsMethods;
}
namespace vexmo::connector {
class QueueExecutor;
}

namespace vexmo::ads {

// Promotes the maker's other apps, as the running campaign of the server's calendar says.
class CrossPromoApi : public services::Singleton<CrossPromoApi> {
 public:
  using Happenings = std::vector<backend::HappeningData>;

  struct Readiness {
    std::optional<CrossPromoException> Refusal;  // none when it is ready
    PlacementAnswer Answer;
  };

  Event<> OnCampaignsUpdated;

  void Init(backend::HappeningsMethods& happenings, connector::QueueExecutor* queueExecutor);  // once it has worked
  void RequestRefreshCampaigns();
  const Happenings& CampaignList() const { return _campaignList; }  // the highest priority first
  const CampaignData* TryGetCurrentCampaign() const;
  void SetCurrentCampaign(std::optional<CampaignData> campaign);

  // Fetches their pictures. Without a campaign the last call waits for one.
  void WarmUpPlacements(const std::vector<std::string>& placementIds, const Locale& locale);
  Readiness IsPlacementReady(UnitType unitType, const std::string& placementId, const Locale& locale);
  bool IsInterstitialReady(const std::string& placementId, const Locale& locale);
  // Rejected with a CrossPromoException when nothing is shown.
  Promise<CrossPromoResult> ShowInterstitial(const std::string& placementId, const Locale& locale);
  bool IsShowing() const { return bool(_unit); }
  void Dismiss();

  static constexpr auto Fields() { return FieldTable(Field("container", &CrossPromoApi::_container)); }

 private:
  struct WarmUp {
    std::vector<std::string> placementIds;
    Locale locale;
  };
  using Tracks = std::vector<connector::KeyValue>;

  void OnHappenings(const Happenings& happenings);
  void UpdateCampaignsWorker();
  Promise<CrossPromoResult> Show(UnitType unitType, const std::string& placementId, const Locale& locale);
  IUnit* ActivateUnit(UnitType unitType);
  void OnAnswer(const CrossPromoResult& result, Tracks tracks, const std::string& attributionUrl);
  void TrackCustomEvent(const std::string& name, const Tracks& tracks);

  Ref<GameObject> _container;  // of a unit for each type, named after it

  Ref<backend::HappeningsMethods> _happenings;
  connector::QueueExecutor* _queueExecutor = nullptr;
  AssetManagerApi _assets;
  std::optional<CrossPromoModel> _model;  // none until Init has worked
  Happenings _campaignList;
  std::optional<WarmUp> _pendingWarmUp;
  Ref<IUnit> _unit;  // that shows
  std::optional<ui::Cover> _cover;
};

}  // namespace vexmo::ads
