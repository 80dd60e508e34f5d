#include "multiplayer/rules/MultiplayerEventPredictionMultiplayerEngine.h"

#include "multiplayer/rules/EventRules.h"

namespace vexmo::multiplayer {

void MultiplayerEventPredictionMultiplayerEngine::HandleCommand(const std::string& command,
                                                                PredictionCommandContext& context) {
  if (command != CommandName::UpdateParticipantState) return;
  PutParticipantState(context.GetInvokerUserId(), context.GetPayload().GetByteArray());
  context.SetPersistingCommandInvocation(false);
}

}  // namespace vexmo::multiplayer
