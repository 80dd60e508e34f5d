#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "multiplayer/engine/CommandInvocationStack.h"
#include "multiplayer/engine/ParticipantStates.h"

namespace vexmo::multiplayer {

struct DictionaryParameters {
  std::map<std::string, std::string> Values;

  std::optional<std::string> Get(const std::string& key) const;
  std::map<std::string, std::string> GetDictionary() const { return Values; }
};

// Fixed when the game is set up.
struct CommonGameMetadata {
  std::optional<int64_t> InitializationUtcTimeInMilliseconds = 0;
  DictionaryParameters ServerParameters;
  DictionaryParameters ClientParameters;  // those of whoever made the room
};

// The server's record of one game. What its payloads mean is up to the game type. A state that is shared never changes;
// MutableMultiplayerGameState is a copy to work on.
class IMultiplayerGameState {
 public:
  const CommonGameMetadata& GameMetadata() const { return _metadata; }
  const DictionaryGenericPayload& GenericState() const { return _genericState; }
  const ByteArrayPayload& State() const { return _state; }
  const multiplayer::CommandInvocationStack& CommandInvocationStack() const { return _stack; }
  const multiplayer::ParticipantStates& ParticipantStates() const { return _participantStates; }

 protected:
  CommonGameMetadata _metadata;
  DictionaryGenericPayload _genericState;
  ByteArrayPayload _state;
  multiplayer::CommandInvocationStack _stack;
  multiplayer::ParticipantStates _participantStates;
};

using GameStatePtr = std::shared_ptr<const IMultiplayerGameState>;

}  // namespace vexmo::multiplayer
