/*
 * Answers whether sound effects are on from the private state at each call, keeping no copy.
 */
#pragma once

#include "account/LocalPlayer.h"
#include "services/seams/GameSettings.h"

namespace vexmo::account {

class SettingsAdapter : public services::GameSettings {
 public:
  bool IsSfxEnabled() const override { return _state.Settings().sfxEnabled; }

 private:
  VexmoPersistedUserState& _state = PrivateState();
};

}  // namespace vexmo::account
