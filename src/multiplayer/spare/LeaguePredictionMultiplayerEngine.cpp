/*
 * Predicts a league's update: the base class puts the sender's state, then the reported total is
 * put as their score. The total is taken as sent and AddScore isn't read, so AddScore 5 with
 * TotalScore 105 gives a Score of 105.
 */
#include "multiplayer/spare/LeaguePredictionMultiplayerEngine.h"

#include "multiplayer/spare/LeagueRules.h"

namespace vexmo::multiplayer {

void LeaguePredictionMultiplayerEngine::HandleCommand(const std::string& command, PredictionCommandContext& context) {
  MultiplayerEventPredictionMultiplayerEngine::HandleCommand(command, context);
  if (command == CommandName::UpdateParticipantState)
    PutParticipantGenericState(
        context.GetInvokerUserId(),
        LeagueScoreReport{context.GetInvocation().GenericPayload.GetPayload<LeagueScoreUpdate>().TotalScore});
}

}  // namespace vexmo::multiplayer
