#pragma once

#include "multiplayer/rules/MultiplayerEventPredictionMultiplayerEngine.h"

namespace vexmo::multiplayer {

// An update also replaces the sender's score.
class LeaguePredictionMultiplayerEngine : public MultiplayerEventPredictionMultiplayerEngine {
 protected:
  void HandleCommand(const std::string& command, PredictionCommandContext& context) override;
};

}  // namespace vexmo::multiplayer
