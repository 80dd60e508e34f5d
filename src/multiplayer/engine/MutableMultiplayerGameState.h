#pragma once

#include "multiplayer/engine/IMultiplayerGameState.h"

namespace vexmo::multiplayer {

// A state to change without touching the one it came from. It is cheap: the two share every payload that isn't set.
class MutableMultiplayerGameState : public IMultiplayerGameState {
 public:
  explicit MutableMultiplayerGameState(const IMultiplayerGameState& source) : IMultiplayerGameState(source) {}

  DictionaryGenericPayload& MutableGenericState() { return _genericState; }
  ByteArrayPayload& MutableState() { return _state; }
  multiplayer::CommandInvocationStack& MutableCommandInvocationStack() { return _stack; }
  multiplayer::ParticipantStates& MutableParticipantStates() { return _participantStates; }

  void ClearCommandInvocationStack() { _stack = {}; }
};

}  // namespace vexmo::multiplayer
