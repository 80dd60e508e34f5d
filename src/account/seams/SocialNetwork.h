#pragma once

#include "account/seams/Neighbour.h"
#include "engine/core/Function.h"

namespace vexmo::account {

// The social network that a player may have linked to the account.
class SocialNetwork {
 public:
  virtual ~SocialNetwork() = default;

  virtual void Init(Action<> /*ready*/) {}
  virtual bool IsLoggedIn() const { return false; }
  virtual void Load() {}  // the player's profile and friends
};

}  // namespace vexmo::account
