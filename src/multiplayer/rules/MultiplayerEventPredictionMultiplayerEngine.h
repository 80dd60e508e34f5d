#pragma once

#include "multiplayer/engine/PredictionMultiplayerEngine.h"

namespace vexmo::multiplayer {

// An update replaces the sender's state and leaves nothing in the history.
class MultiplayerEventPredictionMultiplayerEngine : public PredictionMultiplayerEngine {
 protected:
  void HandleCommand(const std::string& command, PredictionCommandContext& context) override;
};
using HappeningsPredictionEngine = MultiplayerEventPredictionMultiplayerEngine;

}  // namespace vexmo::multiplayer
