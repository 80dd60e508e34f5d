#pragma once

#include "duel/session/MatchMakingParameters.h"
#include "multiplayer/client/MatchmakingResult.h"
#include "multiplayer/game/RefreshService.h"

namespace vexmo::duel {

// Asks the server for a duel against a random opponent.
class MatchMakingModule : public Owner {
 public:
  explicit MatchMakingModule(multiplayer::RefreshService& refreshService) : _refreshService(refreshService) {}

  // The room is among the current ones when the promise is kept.
  Promise<multiplayer::MatchmakingResult> StartMatchmaking(const MatchMakingParameters& parameters);
  bool IsMatchMaking() const { return _isMatchMaking; }

 private:
  void OnMatchMakingDone(const multiplayer::CorvelResult<multiplayer::MatchmakingResult>& result,
                         const Promise<multiplayer::MatchmakingResult>& matched);

  multiplayer::RefreshService& _refreshService;
  bool _isMatchMaking = false;
};

}  // namespace vexmo::duel
