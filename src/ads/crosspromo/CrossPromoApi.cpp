/*
 * Picks the running campaign of highest priority from the server's calendar and shows its
 * promotions, one at a time. A stored or fetched calendar is filtered and sorted into a cached
 * list, from which one campaign goes into the model; the model then answers whether a placement
 * may show, and with which app and pictures. A show ends in OnAnswer, which hides the container
 * and reports the outcome. Init has to succeed first, since showing and warming up are refused
 * without a model.
 */
#include "ads/crosspromo/CrossPromoApi.h"

#include "ads/crosspromo/CrossPromoConfig.h"
#include "backend/happenings/HappeningsMethods.h"
#include "connector/QueueExecutor.h"
#include "connector/records/CustomEvents.h"
#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "engine/data/Folders.h"
#include "ui/fitting/ResizeRawImageToParent.h"

namespace vexmo::ads {

using backend::HappeningData;
using Status = CrossPromoResultStatus;

namespace {

constexpr const char* NotInitialized = "CrossPromo was not successfully initialized or Init() was never called.";

// Logs the reason and returns the exception, for the caller to reject with; nothing is thrown
// here. Having nothing to show is logged as information only.
CrossPromoException Refuse(const std::string& reason, Status status = Status::Failed) {
  Log::Write(status == Status::Error ? LogLevel::Error : LogLevel::Information, "[CrossPromoApi] " + reason);
  return {reason, status};
}

void ShowPicture(RawImage& image, const TextureRef& texture) {
  image.SetTexture(texture);
  if (auto* resizer = image.GetComponent<ui::ResizeRawImageToParent>()) resizer->RefreshLayout();
}

}  // namespace

// A second call after a success does nothing. When the asset manager fails, _model stays empty, so
// a later call tries again from the start.
void CrossPromoApi::Init(backend::HappeningsMethods& happenings, connector::QueueExecutor* queueExecutor) {
  if (_model) return;
  _happenings = happenings;
  _queueExecutor = queueExecutor;
  _assets.Init(CrossPromoConfig::GetOrCreateInstance().AssetManagerConfig);
  if (!_assets.IsInitialized())
    return Log::Error("[CrossPromoApi] AssetManager was not successfully initialized in Init() call");
  // The model has to exist before the stored calendar is handled below, as SetCurrentCampaign
  // refuses a campaign without it.
  _model.emplace(Folders::Data() / "CrossPromo" / "Model");

  // The module tells only of a calendar that it has just fetched.
  if (const auto stored = happenings.PersistedData().Get()) OnHappenings(*stored);
  happenings.OnUpdated.Add({this, &CrossPromoApi::OnHappenings});
  RequestRefreshCampaigns();
}

void CrossPromoApi::RequestRefreshCampaigns() {
  if (_happenings) _happenings->RequestListHappenings().OnSettled([](const std::exception_ptr&) {});  // it logs
}

void CrossPromoApi::OnHappenings(const Happenings& happenings) {
  Log::Information(
      "[CrossPromoApi] <color=yellow>Updating campaigns with HappeningData list received from Vantor. Re-populating "
      "cached campaign list.</color>");
  _campaignList = happenings;
  std::erase_if(_campaignList,
                [](const HappeningData& each) { return each.BaseType != backend::HappeningBaseType::CrossPromotion; });
  // Stable, so that happenings of equal priority keep the order in which they came;
  // UpdateCampaignsWorker relies on the highest being first.
  std::ranges::stable_sort(_campaignList, std::greater(), &HappeningData::Priority);
  UpdateCampaignsWorker();
}

// Takes the first running entry, which has the highest priority because the list is sorted. With
// none running the campaign is cleared; with one that can't be read the model keeps what it had
// and listeners aren't told.
void CrossPromoApi::UpdateCampaignsWorker() {
  std::optional<CampaignData> campaign;
  if (const auto running = std::ranges::find_if(_campaignList, &HappeningData::IsRunning);
      running != _campaignList.end()) {
    try {
      campaign.emplace(*running);
    } catch (const std::exception& error) {
      return Log::Error("[CrossPromoApi] The campaign {} is left out: {}", running->Name, error.what());
    }
  }
  SetCurrentCampaign(std::move(campaign));
}

// The pointer goes into the model's own campaign, so it must not be kept across a change of
// campaign, which IsPlacementReady can also bring about.
const CampaignData* CrossPromoApi::TryGetCurrentCampaign() const {
  return _model && _model->Campaign() ? &*_model->Campaign() : nullptr;
}

void CrossPromoApi::SetCurrentCampaign(std::optional<CampaignData> campaign) {
  if (!_model) return Log::Error("[CrossPromoApi] {}", NotInitialized);
  _model->SetCampaign(std::move(campaign));
  if (_model->Campaign() && _pendingWarmUp) {
    // Emptied before it is used, so that a waiting warm-up runs for one campaign and not again for
    // the next.
    const WarmUp warmUp = *std::exchange(_pendingWarmUp, std::nullopt);
    WarmUpPlacements(warmUp.placementIds, warmUp.locale);
  }
  OnCampaignsUpdated();
}

void CrossPromoApi::WarmUpPlacements(const std::vector<std::string>& placementIds, const Locale& locale) {
  if (!_model) return Log::Error("[CrossPromoApi] {} Not processing the WarmUpPlacements().", NotInitialized);
  if (!_model->Campaign()) {
    Log::Information(
        "[CrossPromoApi] No campaign available when WarmUpPlacements() called, warmup will be processed (with sent in "
        "params) when campaign has been set.");
    _pendingWarmUp = {placementIds, locale};
    return;
  }
  Log::Information("[CrossPromoApi] Processing warmup of assets");
  _assets.WarmupAssets(_model->GetAssetsUrlsForPlacements(placementIds, locale));
}

// Not a mere query: a finished campaign is first replaced from the cached list, without asking the
// server, and the model may reset a placement's count. The replacement can come out empty, hence
// the second test of the campaign.
CrossPromoApi::Readiness CrossPromoApi::IsPlacementReady(UnitType unitType, const std::string& placementId,
                                                         const Locale& locale) {
  if (!_model) return {Refuse(NotInitialized, Status::Error)};
  if (_model->Campaign() && _model->Campaign()->HasFinished()) {
    Log::Information(
        "[CrossPromoApi] <color=yellow>Updating current campaign in model using the campaign list cache</color>");
    UpdateCampaignsWorker();
  }
  if (!_model->Campaign()) return {Refuse("No campaign available.")};

  const PlacementAnswer answer = _model->GetPlacementStatusAndAssets(unitType, placementId, locale);
  if (answer.Status == PlacementStatus::Ready) return {std::nullopt, answer};
  return {Refuse(fmt::format(
              "Placement '<color=white>{0}</color>' was not ready and had PlacementStatus '<color=yellow>{1}</color>'",
              placementId, NameOf(answer.Status))),
          answer};
}

bool CrossPromoApi::IsInterstitialReady(const std::string& placementId, const Locale& locale) {
  return !IsPlacementReady(UnitType::Interstitial, placementId, locale).Refusal;
}

Promise<CrossPromoResult> CrossPromoApi::ShowInterstitial(const std::string& placementId, const Locale& locale) {
  return Show(UnitType::Interstitial, placementId, locale);
}

Promise<CrossPromoResult> CrossPromoApi::Show(UnitType unitType, const std::string& placementId, const Locale& locale) {
  using Answer = Promise<CrossPromoResult>;
  const Readiness readiness = IsPlacementReady(unitType, placementId, locale);
  if (readiness.Refusal) return Answer::Rejected(*readiness.Refusal);
  if (IsShowing()) return Answer::Rejected(Refuse("CrossPromo is already being shown"));
  const PlacementAnswer& ready = readiness.Answer;
  _model->UpdateShown(ready.Game, unitType, placementId);
  _unit = ActivateUnit(unitType);
  if (!_unit) return Answer::Rejected(Refuse(fmt::format("No unit was found for {}", NameOf(unitType)), Status::Error));

  const CampaignData& campaign = *_model->Campaign();
  const std::string attributionUrl = campaign.GetUserAttributionUrl(ready.Game, unitType);
  // Made once for both events of a show, so that the one sent at the start and the one sent at the
  // end share the same linkId.
  const Tracks tracks{{"linkId", Random::Guid()},        {"campaignName", campaign.Name},
                      {"campaignId", campaign.UniqueId}, {"trigger", placementId},
                      {"type", NameOf(unitType)},        {"targetLocation", ready.Game.GetAbbreviation()},
                      {"language", locale.ToString()}};
  const Answer result("cross-promotion");
  _unit->SetupForShowing(result, *ready.Asset, ready.Game.GetAppIdOrScheme(), attributionUrl);
  TrackCustomEvent("CrosspromoShow", tracks);
  result.Then(this, [=, this](const CrossPromoResult& answer) { OnAnswer(answer, tracks, attributionUrl); });

  // While the result is pending, _unit is still the one of this show. The asset data is copied
  // because readiness may be gone when a picture arrives. Both URLs are tested, as one picture may
  // serve twice.
  const auto showPicture = [this, result, pictures = *ready.Asset](const Asset& picture) {
    if (picture.Status != AssetStatus::Ready || !result.IsPending()) return;  // a late one isn't for the next show
    if (picture.Url == pictures.OverlayImageUrl) ShowPicture(_unit->GetOverlayImage(), picture.Texture);
    if (picture.Url == pictures.CreativeImageUrl) ShowPicture(_unit->GetCreativeImage(), picture.Texture);
  };
  _assets.GetAssets({ready.Asset->OverlayImageUrl, ready.Asset->CreativeImageUrl}, {this, showPicture});
  _container->SetActive(true);
  _cover.emplace();
  return result;
}

// Switches on the child named after the type and the others off. The result is null when no child
// has that name or the child has no IUnit.
IUnit* CrossPromoApi::ActivateUnit(UnitType unitType) {
  IUnit* unit = nullptr;
  for (GameObject* child : _container->Children()) {
    child->SetActive(child->Name == NameOf(unitType));
    if (child->IsActive()) unit = child->GetComponent<IUnit>();
  }
  return unit;
}

void CrossPromoApi::Dismiss() {
  if (_unit) _unit->Dismiss();
}

// Clearing _unit first makes IsShowing false, so another show may begin before the deferred step
// runs; that step then leaves the cover to it. The tracks come by value because a conversion may
// add to them: seven entries for a dismissal, nine for a conversion with an attribution URL.
void CrossPromoApi::OnAnswer(const CrossPromoResult& result, Tracks tracks, const std::string& attributionUrl) {
  _unit = nullptr;
  _container->SetActive(false);
  CallAfter(0, [this] {  // the key that closed it is still down
    if (!IsShowing()) _cover.reset();
  });

  const bool isConverted = result.ResultStatus == Status::Converted;
  if (isConverted && !attributionUrl.empty()) {
    tracks.push_back({"trackerUrl", attributionUrl});
    tracks.push_back({"isInstalled", connector::TrackText(result.OpenedApp)});
  }
  TrackCustomEvent(isConverted ? "CrosspromoConvert" : "CrosspromoDismiss", tracks);
}

// A null queue doesn't stop the promotions: they are still shown, and each event ends in a logged
// error instead.
void CrossPromoApi::TrackCustomEvent(const std::string& name, const Tracks& tracks) {
  if (!_queueExecutor)
    return Log::Error(
        "[CrossPromoApi] QueueExecutor was not passed in with Init method, no tracking events will be sent.");
  connector::RequestRegisterBatchedCustomEvent request;
  request.batchedEvents = {{.name = name, .clientTimestamp = Clock::LocalNow().EpochMilliseconds(), .tracks = tracks}};
  _queueExecutor->QueueRequest(request);
}

const Register<CrossPromoApi> registered;

}  // namespace vexmo::ads
