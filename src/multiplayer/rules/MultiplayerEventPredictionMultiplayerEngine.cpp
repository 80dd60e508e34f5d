/*
 * Predicts how a participant's update changes the game state, before the server has answered. The
 * sent state is first reconciled with the one held for the sender, then put in its place. Other
 * commands change nothing.
 */
#include "multiplayer/rules/MultiplayerEventPredictionMultiplayerEngine.h"

#include "engine/core/Encoding.h"
#include "multiplayer/rules/EventRules.h"
#include "multiplayer/rules/RebasedState.h"

namespace vexmo::multiplayer {

void MultiplayerEventPredictionMultiplayerEngine::HandleCommand(const std::string& command,
                                                                PredictionCommandContext& context) {
  if (command != CommandName::UpdateParticipantState) return;
  const int64_t player = context.GetInvokerUserId();
  std::string state = context.GetPayload().GetByteArray();
  const auto* base = context.GetGenericPayload<ParticipantStateBase>();
  const auto* held = GetGameState().ParticipantStates().GetParticipantState(player);
  // Without a named base, or with nothing held, the sent text is taken as it is. Otherwise the
  // player's changes since the base are redone on the held state, so that what another device
  // saved in between isn't lost.
  if (base && base->MadeFrom && held && !held->State.Empty())
    state = RebasedState(FromBase64(*base->MadeFrom), state, held->State.GetByteArray());
  PutParticipantState(player, std::move(state));
  context.SetPersistingCommandInvocation(false);
}

}  // namespace vexmo::multiplayer
