#pragma once

#include "account/seams/Neighbour.h"

namespace vexmo::account {

// What login and logout mean for advertising.
class PlayerAds {
 public:
  virtual ~PlayerAds() = default;

  // For so many hours all adverts but these few are left out; kept in the player's state.
  virtual void AddLimitation(double /*hours*/, int /*skips*/) {}
  virtual void Unsubscribe() {}
};

}  // namespace vexmo::account
