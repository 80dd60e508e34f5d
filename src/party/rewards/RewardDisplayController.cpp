/*
 * Hands each slot of a reward row its item, or null when the items run out, then moves the slots
 * by one of two offsets, depending on whether the reward counts as a badge. Filling ends by
 * applying the stored offsets again, because a slot may have changed from a badge to another kind.
 */
#include "party/rewards/RewardDisplayController.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::party {

using economy::PartyRewardItem;
using economy::PartyRewardItemType;

bool RewardDisplayController::IsRewardMedal(std::optional<PartyRewardItemType> type) {
  return type && PartyRewardItem{*type}.IsBadge();
}

void RewardDisplayController::UpdateDisplays(const std::vector<PartyRewardItem>& items) {
  const auto products = std::ranges::count(items, PartyRewardItemType::Product, &PartyRewardItem::RewardType);
  // With 3 slots and 2 items, the third slot gets null.
  for (size_t slot = 0; slot < _rewardDisplays.size(); ++slot)
    _rewardDisplays[slot]->SetReward(slot < items.size() ? &items[slot] : nullptr, int(slot), products > 1);
  SetVerticalOffset(_medalOffset, _regularOffset);
}

void RewardDisplayController::SetFontColor(const Colour& colour) {
  for (const auto& slot : _rewardDisplays) slot->SetFontColor(colour);
}

void RewardDisplayController::SetVerticalOffset(float medalOffset, float regularOffset) {
  _medalOffset = medalOffset;
  _regularOffset = regularOffset;
  for (const auto& slot : _rewardDisplays)
    slot->SetOffset(IsRewardMedal(slot->GetReward()) ? medalOffset : regularOffset);
}

const Register<RewardDisplayController> registered;

}  // namespace vexmo::party
