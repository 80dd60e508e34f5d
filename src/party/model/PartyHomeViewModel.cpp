/*
 * Sorts the parties into lists by their state at the moment of the call. Events stays whole, so
 * Refresh can be repeated as time passes or a reward is claimed.
 */
#include "party/model/PartyHomeViewModel.h"

namespace vexmo::party {

namespace {
void AddEventToList(const std::shared_ptr<PartyEventData>& event, PartyEvents& list) {
  // Categories of one happening share an id, so each list shows only the first of them.
  if (std::ranges::count(list, event->GetEventId(), &PartyEventData::GetEventId) == 0) list.push_back(event);
}
}  // namespace

void PartyHomeViewModel::Refresh() {
  activeEvents = upcomingEvents = rewardsToClaim = {};
  for (const auto& event : Events) {
    const ui::EventState state = event->GetEventState();
    if (state == ui::EventState::Active)
      AddEventToList(event, activeEvents);
    else if (state == ui::EventState::Upcoming)
      AddEventToList(event, upcomingEvents);
    else if (event->UserHasPlayed() && !event->UserHasClaimedReward())
      AddEventToList(event, rewardsToClaim);
  }
  // Parties with equal times keep their order from Events.
  std::ranges::stable_sort(activeEvents, {}, &PartyEventData::GetAdjustedEndDateTime);
  std::ranges::stable_sort(upcomingEvents, {}, &PartyEventData::GetAdjustedStartDateTime);
  std::ranges::stable_sort(rewardsToClaim, {}, &PartyEventData::GetAdjustedStartDateTime);
}

}  // namespace vexmo::party
