/*
 * Ties four game types to the prediction engines that play them. Recorded round-based games get an
 * engine of their own, because there a round ends with one player's move instead of waiting for
 * the others.
 */
#include "multiplayer/spare/SpareGameRules.h"

#include "multiplayer/rules/GameTypes.h"
#include "multiplayer/spare/LeaguePredictionMultiplayerEngine.h"
#include "multiplayer/spare/roundbased/RoundBasedRecordedPredictionMultiplayerEngine.h"

namespace vexmo::multiplayer {

void RegisterSpareGameRules() {
  using Engine = PredictionMultiplayerEngine;
  Engine::RegisterEngine<MultiplayerEventPredictionMultiplayerEngine>(GameType::MultiplayerEvent);
  Engine::RegisterEngine<LeaguePredictionMultiplayerEngine>(GameType::League);
  Engine::RegisterEngine<RoundBasedPredictionMultiplayerEngine>(GameType::RoundBased);
  Engine::RegisterEngine<RoundBasedRecordedPredictionMultiplayerEngine>(GameType::RecordedRoundBased);
}

}  // namespace vexmo::multiplayer
