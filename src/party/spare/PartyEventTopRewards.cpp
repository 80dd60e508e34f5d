/*
 * Spreads reward bundles over a fixed set of rows, in order.
 */
#include "party/spare/PartyEventTopRewards.h"

namespace vexmo::party {

void PartyEventTopRewards::SetRewards(const std::vector<PartyRewardBundle>& bundles) {
  // With 2 bundles and 3 rows the third is cleared.
  for (size_t row = 0; row < _controllers.size(); ++row)
    row < bundles.size() ? _controllers[row]->UpdateDisplays(bundles[row].Items) : _controllers[row]->ClearRewards();
}

const Register<PartyEventTopRewards> registered;

}  // namespace vexmo::party
