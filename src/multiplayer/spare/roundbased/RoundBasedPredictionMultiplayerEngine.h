#pragma once

#include "multiplayer/engine/PredictionMultiplayerEngine.h"

namespace vexmo::multiplayer {

// A round is over when everybody who is still in the game has played it.
class RoundBasedPredictionMultiplayerEngine : public PredictionMultiplayerEngine {
 protected:
  void HandleCommand(const std::string& command, PredictionCommandContext& context) override;

  int GetMaxRounds() const;  // throws when the room doesn't say
  void Finish();
};

}  // namespace vexmo::multiplayer
