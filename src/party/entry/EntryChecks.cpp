/*
 * Decides whether an entry button may act, and holds the one delayed start of a paid round for the
 * whole process. While that start is pending, MayEnter refuses without a popup. Otherwise it looks
 * at the connection first and at the event's state second, and shows a popup for either refusal.
 */
#include "party/entry/EntryChecks.h"

#include "engine/core/DelayedCall.h"
#include "engine/core/ProcessWide.h"
#include "party/model/PartyEventData.h"
#include "services/images/TextureDownloadUtils.h"
#include "tracking/Tracking.h"

namespace vexmo::party {

namespace {
struct PaidRound {
  DelayedCall start;
};
}  // namespace

void StartPaidRoundAfter(double seconds, Action<> start) {
  ProcessWide<PaidRound>().start = DelayedCall::After(seconds, std::move(start));
}

bool IsPaidRoundStarting() { return ProcessWide<PaidRound>().start.IsPending(); }

bool MayEnter(const PartyEventData* event, const std::string& tappedElement) {
  if (IsPaidRoundStarting()) return false;
  if (!services::ConnectionUtils::HasInternetAccess()) {
    ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
    return false;
  }
  // A null event is handled like an ended one, while an event that has yet to begin passes.
  if (event && event->GetEventState() != ui::EventState::Ended) return true;
  tracking::Tracking::TrackGuiInteractionAutoView(tappedElement, "Expired");
  ui::UISystem::Instance()->ShowPopup(std::make_shared<ui::GenericPopupData>()->SetInformation(
                                          Terms::active_games_limit_popup_title(), Terms::GAME_GAME_FINISHED()),
                                      true);  // the buttons may stand in a popup themselves
  return false;
}

}  // namespace vexmo::party
