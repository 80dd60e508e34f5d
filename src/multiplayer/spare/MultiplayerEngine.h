#pragma once

#include "multiplayer/engine/IMultiplayerGameState.h"

namespace vexmo::multiplayer {

// Reads one game's state. What it hands out is good until GameState is set again.
class MultiplayerEngine {
 public:
  explicit MultiplayerEngine(GameStatePtr gameState) : GameState(std::move(gameState)) {}

  GameStatePtr GameState;  // never none

  const DictionaryGenericPayload& GetGenericState() const { return GameState->GenericState(); }
  const ByteArrayPayload& GetState() const { return GameState->State(); }
  const CommandInvocationStack& GetCommandInvocationStack() const { return GameState->CommandInvocationStack(); }

  // The newest of any of these commands, or none.
  const CommonCommandInvocation* GetLastCommandInvocation(CommandInvocationStack::Names commands) const {
    return GetCommandInvocationStack().GetLastInvocationOrNull(commands);
  }
};

}  // namespace vexmo::multiplayer
