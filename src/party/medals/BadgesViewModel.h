/*
 * Carries a player's stored progressions to the medal list, together with a flag for whether that
 * player is the local one.
 */
#pragma once

#include "account/state/Progress.h"
#include "ui/views/IViewModel.h"

namespace vexmo::party {

using PartyProgressions = std::vector<account::PartyProgressionData>;

struct BadgesViewModel : ui::IViewModel {
  PartyProgressions Progression;
  bool IsLocalUser = false;

  BadgesViewModel() = default;
  BadgesViewModel(PartyProgressions progression, bool isLocalUser)
      : Progression(std::move(progression)), IsLocalUser(isLocalUser) {}
};

}  // namespace vexmo::party
