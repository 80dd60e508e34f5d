/*
 * Moves a game against a recording on by one round with each submission, without looking at other
 * players; a resignation finishes it at once. The new index is stored before the game finishes, so
 * with three rounds it ends at 3.
 */
#include "multiplayer/spare/roundbased/RoundBasedRecordedPredictionMultiplayerEngine.h"

#include "multiplayer/spare/roundbased/RoundBasedCommands.h"
#include "multiplayer/spare/roundbased/RoundBasedPayloads.h"

namespace vexmo::multiplayer {

void RoundBasedRecordedPredictionMultiplayerEngine::HandleCommand(const std::string& command,
                                                                  PredictionCommandContext&) {
  bool isOver = command == RoundBasedCommands::Resign;
  if (command == RoundBasedCommands::SubmitRound) {
    auto state = GetGameState().GenericState().GetPayload<RoundBasedDictionaryState>();
    ++state.CurrentRoundIndex;
    PutGenericState(state);
    isOver = state.CurrentRoundIndex >= GetMaxRounds();
  }
  if (isOver) Finish();
}

}  // namespace vexmo::multiplayer
