#include "events/modes/ContinueOffer.h"

#include "ads/AdsService.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "events/energy/GenericContinueAdPopup.h"
#include "events/framework/GameEventService.h"
#include "solo/widgets/Purchases.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

bool IsEventStillActive() {
  const auto& event = GameEventService::Instance().CurrentEventData();
  return event && event->GetRemaining().TotalMinutes() > 0;
}

bool IsStillWorthPlaying() { return IsEventStillActive() && GameEventService::Instance().CanStillWin(); }

economy::Offer OfferContinue(int price, const std::string& reason, Action<> go) {
  return {.Reason = reason,
          .Price = price,
          .Deliver = std::move(go),
          .IsStillOffered = IsStillWorthPlaying,
          .RefundReason = reason};
}

bool ContinueOffer::TryShow(const std::string& defaultPlacement, Action<> watched, Action<> declined) {
  if (!IsStillWorthPlaying()) return false;
  const auto& config = *GameEventService::Instance().CurrentGlobalGameConfig();
  const std::string placement = config.RVContinuePlacement.empty() ? defaultPlacement : config.RVContinuePlacement;
  const int draw = Random::Whole(100);
  const bool isReady = ads::AdsService::Instance().RewardedVideo.IsReady(placement);
  Log::Information("Continue offer: drew {} against {}, shown {} of {}, ready {}", draw, Chance, _timesShown, Cap,
                   isReady);
  if (float(draw) > Chance || _timesShown >= Cap || !isReady) return false;

  ++_timesShown;
  const auto model = std::make_shared<GenericContinueAdPopupModel>();
  model->PlacementName = placement;
  model->IsOffered = IsStillWorthPlaying;
  model->OnWatched = std::move(watched);
  model->OnDeclined = std::move(declined);
  ui::UISystem::Instance()->ShowPopup<GenericContinueAdPopup>(model);
  return true;
}

void ContinueOffer::TrackWatched(const std::string& reason) {
  solo::TrackUnpaidUse(tracking::TrackingApiHelper::RvContinue, reason);
}

}  // namespace vexmo::events
