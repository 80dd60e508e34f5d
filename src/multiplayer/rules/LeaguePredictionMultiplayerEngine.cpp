/*
 * Predicts a league's update in two steps: the base class puts the sender's state, then the
 * command's generic payload is put beside it as their generic state.
 */
#include "multiplayer/rules/LeaguePredictionMultiplayerEngine.h"

#include "multiplayer/rules/EventRules.h"

namespace vexmo::multiplayer {

void LeaguePredictionMultiplayerEngine::HandleCommand(const std::string& command, PredictionCommandContext& context) {
  MultiplayerEventPredictionMultiplayerEngine::HandleCommand(command, context);
  // Asked again, because the base method's early return for other commands ends only the base
  // method.
  if (command == CommandName::UpdateParticipantState)
    PutParticipantGenericState(context.GetInvokerUserId(),
                               context.GetInvocation().GenericPayload.GetPayloadDictionary());
}

}  // namespace vexmo::multiplayer
