#pragma once

#include "account/state/PersistedState.h"

namespace vexmo::ads {

// Spares a new player interstitials. The limitations are kept in the private state.
class AdsUserState {
 public:
  // Without a skip amount none is shown; with one, one try in skipAmount + 1 is left out.
  static void AddLimitation(account::VexmoPersistedUserState& state, double hours, int skipAmount, bool saveToServer);
  static bool CanShowAd(account::VexmoPersistedUserState& state, bool ignoreSkips, bool increaseCount);
};

}  // namespace vexmo::ads
