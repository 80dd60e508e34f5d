#pragma once

#include "multiplayer/spare/roundbased/RoundBasedPredictionMultiplayerEngine.h"

namespace vexmo::multiplayer {

// Against a recording, which never keeps anybody waiting.
class RoundBasedRecordedPredictionMultiplayerEngine : public RoundBasedPredictionMultiplayerEngine {
 protected:
  void HandleCommand(const std::string& command, PredictionCommandContext& context) override;
};

}  // namespace vexmo::multiplayer
