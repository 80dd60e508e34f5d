/*
 * Finds a user's state by a linear search over the vector, which keeps the order of arrival.
 */
#include "multiplayer/engine/ParticipantStates.h"

#include <algorithm>

namespace vexmo::multiplayer {

const CommonParticipantState* ParticipantStates::GetParticipantState(int64_t userId) const {
  const auto found = std::ranges::find(_states, userId, &CommonParticipantState::UserId);
  return found == _states.end() ? nullptr : &*found;
}

// Adding a user may move the whole vector, so pointers and references to other users' states must
// not be kept across this call.
CommonParticipantState& ParticipantStates::GetMutableParticipantState(int64_t userId) {
  const auto found = std::ranges::find(_states, userId, &CommonParticipantState::UserId);
  return found == _states.end() ? _states.emplace_back(CommonParticipantState{.UserId = userId}) : *found;
}

}  // namespace vexmo::multiplayer
