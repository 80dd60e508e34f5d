#pragma once

#include "multiplayer/engine/PredictionMultiplayerEngine.h"

namespace vexmo::multiplayer {

// A round is over when everybody who is still in the game has played it.
class RoundBasedPredictionMultiplayerEngine : public PredictionMultiplayerEngine {
 protected:
  void HandleCommand(const std::string& command, PredictionCommandContext& context) override;
};

// Against a recording, which never keeps anybody waiting.
class RoundBasedRecordedPredictionMultiplayerEngine : public PredictionMultiplayerEngine {
 protected:
  void HandleCommand(const std::string& command, PredictionCommandContext& context) override;
};

}  // namespace vexmo::multiplayer
