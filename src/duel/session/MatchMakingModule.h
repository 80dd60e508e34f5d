#pragma once

#include "duel/session/MatchMakingParameters.h"
#include "multiplayer/client/MatchmakingResult.h"
#include "multiplayer/game/RefreshService.h"

namespace vexmo::duel {

// Asks the server for a duel against a random opponent.
class MatchMakingModule : public Owner {
 public:
  explicit MatchMakingModule(multiplayer::RefreshService& refreshService) : _refreshService(refreshService) {}

  // The room is among the current ones when the promise is kept. Whoever asks during a search gets the same one.
  Promise<multiplayer::MatchmakingResult> StartMatchmaking(const MatchMakingParameters& parameters);
  bool IsMatchMaking() const { return _search.has_value(); }

 private:
  void OnMatchMakingDone(const multiplayer::CorvelResult<multiplayer::MatchmakingResult>& result);

  multiplayer::RefreshService& _refreshService;
  std::optional<Promise<multiplayer::MatchmakingResult>> _search;
};

}  // namespace vexmo::duel
