/*
 * Works out the text of the unread badge. A player not yet onboarded gets "1" whatever else waits.
 */
#include "party/home/PartyViewUnreadDataHandle.h"

#include "account/LocalPlayer.h"
#include "economy/daily/DailyRewardManager.h"
#include "party/model/VexmoPartyMethods.h"

namespace vexmo::party {

std::string PartyViewUnreadDataHandle::GetUnread() const {
  if (!account::PrivateState().UserDataState().wasOnboardedToParty) return "1";
  const auto* dailyReward = economy::DailyRewardManager::Instance();
  ptrdiff_t count = dailyReward && dailyReward->CanClaimInArena() ? 1 : 0;
  // Counts only rewards not yet claimed: two of them plus a daily reward give "3", while zero
  // gives an empty text.
  if (const auto& events = VexmoPartyMethods::Instance().GetEvents())
    count += std::ranges::count(events->rewardsToClaim, false, &PartyEventData::UserHasClaimedReward);
  return count > 0 ? std::to_string(count) : "";
}

}  // namespace vexmo::party
