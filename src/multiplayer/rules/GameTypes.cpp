/*
 * Gives the game types Happenings and PartyEvent the same rules; the other types named in GameType
 * are not registered here.
 */
#include "multiplayer/rules/GameTypes.h"

#include "multiplayer/rules/MultiplayerEventPredictionMultiplayerEngine.h"

namespace vexmo::multiplayer {

void RegisterGameRules() {
  using Engine = PredictionMultiplayerEngine;
  Engine::RegisterEngine<HappeningsPredictionEngine>(GameType::Happenings);
  Engine::RegisterEngine<HappeningsPredictionEngine>(GameType::PartyEvent);
}

}  // namespace vexmo::multiplayer
