#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "multiplayer/engine/ByteArrayPayload.h"
#include "multiplayer/engine/DictionaryGenericPayload.h"

namespace vexmo::connector {
struct EngineCommand;
}

namespace vexmo::multiplayer {

// What a player does in a room's game.
struct CommonEngineCommandRequest {
  std::string Command;
  DictionaryGenericPayload GenericPayload;
  ByteArrayPayload Payload;

  connector::EngineCommand ToEngineCommand() const;
};

// How the server took the batch in which a command travelled.
struct AsyncEngineCommandResponse {
  bool Received = false;
  bool Rejected = false;
  std::string RejectedReason;
  Event<const AsyncEngineCommandResponse&> ReceivedCallback;
};

// A command as the multiplayer client takes it. Without a response it gets no notice of its own.
struct AsyncInvokedCommand {
  CommonEngineCommandRequest EngineCommandRequest;
  std::shared_ptr<multiplayer::AsyncEngineCommandResponse> AsyncEngineCommandResponse;
};

using CommandBatch = std::vector<AsyncInvokedCommand>;

}  // namespace vexmo::multiplayer
