#include "multiplayer/rules/GameTypes.h"

#include "multiplayer/roundbased/RoundBasedRecordedPredictionMultiplayerEngine.h"
#include "multiplayer/rules/LeaguePredictionMultiplayerEngine.h"

namespace vexmo::multiplayer {

void RegisterGameRules() {
  using Engine = PredictionMultiplayerEngine;
  Engine::RegisterEngine<MultiplayerEventPredictionMultiplayerEngine>(GameType::MultiplayerEvent);
  Engine::RegisterEngine<LeaguePredictionMultiplayerEngine>(GameType::League);
  Engine::RegisterEngine<RoundBasedPredictionMultiplayerEngine>(GameType::RoundBased);
  Engine::RegisterEngine<RoundBasedRecordedPredictionMultiplayerEngine>(GameType::RecordedRoundBased);
  Engine::RegisterEngine<HappeningsPredictionEngine>(GameType::Happenings);
  Engine::RegisterEngine<HappeningsPredictionEngine>(GameType::PartyEvent);
}

}  // namespace vexmo::multiplayer
