#pragma once

#include "economy/GameBalanceConfig.h"
#include "shell/startup/IPopupDisplayer.h"

namespace vexmo::account {
class VexmoPersistedUserState;
}

namespace vexmo::shell {

// Now and then opens the shop on one of the offers that the catalogue has at that moment.
class OfferDisplayer : public IPopupDisplayer {
 public:
  OfferDisplayer(account::VexmoPersistedUserState& userState, const economy::GameBalanceConfig& config)
      : _userState(userState), _cooldownMinutes(config.OfferHighlightCooldown) {}

  bool CanShow() override;
  void Show() override;  // nothing when the lot falls on one that is sold out or over

 private:
  static void RemoveInvalidOffers();

  account::VexmoPersistedUserState& _userState;
  int _cooldownMinutes;  // 0: never
};

}  // namespace vexmo::shell
