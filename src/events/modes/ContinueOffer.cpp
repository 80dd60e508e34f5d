/*
 * Turns an event's configuration into the offer a run makes after a wrong answer: pay with coins,
 * watch a video or give up. OfferContinue wires each choice to a callback of the run, and the
 * video choice passes through OfferVideo, which checks again that going on makes sense before it
 * opens a popup. The two checks on the current event are also used by the runs themselves.
 */
#include "events/modes/ContinueOffer.h"

#include "events/energy/GenericContinueAdPopup.h"
#include "events/framework/GameEventService.h"
#include "solo/widgets/Purchases.h"
#include "solo/widgets/QuestionFailedContainer.h"
#include "tracking/typed/TrackingApiHelper.h"
#include "ui/system/UISystem.h"

namespace vexmo::events {

namespace {

void OfferVideo(const std::string& placement, const ContinueOffer& run) {
  // The event may have ended since the offer was built, so this asks again. Giving up here matters
  // because without a popup nothing else would tell the run to end.
  if (!IsStillWorthPlaying() || !solo::IsVideoOffered(placement)) return run.OnGivenUp();
  const auto model = std::make_shared<GenericContinueAdPopupModel>();
  model->PlacementName = placement;
  model->IsOffered = IsStillWorthPlaying;
  model->OnDeclined = run.OnGivenUp;
  model->OnWatched = [run] {
    solo::TrackUnpaidUse(tracking::TrackingApiHelper::RvContinue, run.Reason);
    run.OnWatched();
  };
  ui::UISystem::Instance()->ShowPopup<GenericContinueAdPopup>(model);
}

}  // namespace

bool IsEventStillActive() {
  // No current event counts as over.
  const auto& event = GameEventService::Instance().CurrentEventData();
  return event && event->GetRemaining().TotalMinutes() > 0;
}

bool IsStillWorthPlaying() { return IsEventStillActive() && GameEventService::Instance().CanStillWin(); }

solo::QuestionFailedOffer OfferContinue(const GlobalGameModeConfig& config, const ContinueOffer& run) {
  const std::string placement = config.RVContinuePlacement.empty() ? run.VideoPlacement : config.RVContinuePlacement;
  // The lambdas hold copies of `run`, since a caller may pass a temporary that is gone when the
  // player decides.
  return {.booster = {.prices = config.ContinueCost,
                      .trackingId = run.Reason,
                      .canUse = IsStillWorthPlaying,
                      .onOver = run.OnGivenUp},
          .chanceOfVideo = int(config.ChanceToGetContinuePopup) + 1,  // a draw from 0 to 99 may equal it
          .videoOfferCap = config.ContinuePopupViewCap,
          .onContinue = [run](int price, int) { run.OnPaid(price); },
          .onGiveUp = [run](bool) { run.OnGivenUp(); },
          .offerVideo = [placement, run] { OfferVideo(placement, run); }};
}

}  // namespace vexmo::events
