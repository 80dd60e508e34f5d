/*
 * Finds the rewards for a place and puts an event's icon on the medals among them.
 */
#include "party/rewards/PartyRewardBundle.h"

namespace vexmo::party {

const PartyRewardBundle* PartyRewardBundle::ForPosition(const std::vector<PartyRewardBundle>& bundles, int position) {
  for (const PartyRewardBundle& bundle : bundles)
    if (bundle.Covers(position)) return &bundle;
  // With bundles for 0 to 0 and 1 to 2, position 7 gets the second one.
  return bundles.empty() ? nullptr : &bundles.back();
}

void PartyRewardBundle::TrySetEventIcon(const questions::CategorySpriteMap* map) {
  for (economy::PartyRewardItem& item : Items)
    if (item.IsBadge()) item.Map = map;
}

}  // namespace vexmo::party
