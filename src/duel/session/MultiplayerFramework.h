#pragma once

#include "duel/session/GameSessionModule.h"
#include "duel/session/InviteModule.h"
#include "duel/session/MatchMakingModule.h"

namespace vexmo::duel {

// All that the screens ask of the server for a duel.
class MultiplayerFramework : public Owner {
 public:
  explicit MultiplayerFramework(multiplayer::RefreshService& refreshService)
      : InviteModule(refreshService),
        GameSessionModule(refreshService),
        MatchMakingModule(refreshService),
        _refreshService(refreshService) {}

  duel::InviteModule InviteModule;
  duel::GameSessionModule GameSessionModule;
  duel::MatchMakingModule MatchMakingModule;

  // The rooms are about to change, or haven't come yet.
  bool RequestPending() const {
    return _refreshService.IsRefreshing() || InviteModule.IsCreatingInvite() || MatchMakingModule.IsMatchMaking() ||
           _refreshService.LastRefreshResult() == DateTime();
  }

 private:
  multiplayer::RefreshService& _refreshService;
};

}  // namespace vexmo::duel
