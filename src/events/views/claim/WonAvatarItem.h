#pragma once

#include "economy/rewards/PartyRewardItem.h"

namespace vexmo::events {

// Notes a product among these rewards as the one that the player won last.
void RememberWonAvatarItem(const std::vector<economy::PartyRewardItem>& rewards);

}  // namespace vexmo::events
