#pragma once

#include "multiplayer/engine/AsyncInvokedCommand.h"
#include "multiplayer/engine/IMultiplayerGameState.h"

namespace vexmo::multiplayer {

// Collects the commands that a game makes against one state, until they are sent as a batch.
class AsyncEngineConnector {
 public:
  explicit AsyncEngineConnector(GameStatePtr gameState) : GameState(std::move(gameState)) {}

  const GameStatePtr GameState;

  std::shared_ptr<AsyncEngineCommandResponse> SendCommand(CommonEngineCommandRequest request);
  CommandBatch PullInvokedCommands() { return std::exchange(_pending, {}); }

 private:
  CommandBatch _pending;
};

}  // namespace vexmo::multiplayer
