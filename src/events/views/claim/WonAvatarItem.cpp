/*
 * Keeps the id of a won product in the preferences; of several the last stays, and without one the
 * earlier note remains.
 */
#include "events/views/claim/WonAvatarItem.h"

#include "engine/data/Preferences.h"

namespace vexmo::events {

void RememberWonAvatarItem(const std::vector<economy::PartyRewardItem>& rewards) {
  for (const auto& item : rewards)
    if (item.IsRewardType(economy::PartyRewardItemType::Product)) Preferences::SetText("LastWonAvatarItem", item.Id);
}

}  // namespace vexmo::events
