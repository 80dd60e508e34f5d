#pragma once

#include "duel/session/MatchMakingParameters.h"
#include "engine/core/Promise.h"
#include "multiplayer/game/RefreshService.h"

namespace vexmo::duel {

// What every screen does that challenges somebody.
struct ClassicGameUtilities {
  // Sends the invitation, and reports its outcome by the two functions below.
  static Promise<multiplayer::RoomPtr> Invite(int64_t userId, const std::string& startReason,
                                              bool waitUntilHome = true);

  static InviteParameters GetDefaultInviteParameters(int64_t userId);
  static void TrackInviteSent(const multiplayer::IRoom& room, const std::string& startReason);
  // Tells the player why nobody was challenged, as far as they may know.
  static void ShowServerError(const std::exception& error, bool waitUntilHome = false);
};

}  // namespace vexmo::duel
