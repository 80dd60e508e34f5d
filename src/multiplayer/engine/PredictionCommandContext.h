#pragma once

#include <optional>
#include <vector>

#include "multiplayer/engine/CommandInvocationStack.h"

namespace vexmo::multiplayer {

// An invocation that the server would write by itself.
struct PredictionSystemCommandInvocation {
  std::string Command;
  ByteArrayPayload Payload;
  DictionaryGenericPayload GenericPayload;
};

// One command on its way through a game's rules.
class PredictionCommandContext {
 public:
  PredictionCommandContext(CommandInvocationStack history, CommonCommandInvocation invocation)
      : _predicted(std::move(history)) {
    _predicted.AddCommandInvocation(std::move(invocation));
  }

  const CommonCommandInvocation& GetInvocation() const { return *_predicted.GetLastInvocation(); }
  const ByteArrayPayload& GetPayload() const { return GetInvocation().Payload; }
  int64_t GetInvokerUserId() const { return GetInvocation().InvokerUserId; }
  template <class T = Json>
  const T* GetGenericPayload() const {
    return GetInvocation().GenericPayload.GetPayloadOrNull<T>();
  }

  // The history as it will be with this command.
  const CommandInvocationStack& GetPredictedInvocationStack() const { return _predicted; }

  void AddSystemCommandInvocation(PredictionSystemCommandInvocation added) { _system.push_back(std::move(added)); }
  const std::vector<PredictionSystemCommandInvocation>& GetSystemCommandInvocations() const { return _system; }

  // Whether the command enters the history.
  bool IsPersistingCommandInvocation() const { return _isPersisting; }
  void SetPersistingCommandInvocation(bool isPersisting) { _isPersisting = isPersisting; }

 private:
  CommandInvocationStack _predicted;
  std::vector<PredictionSystemCommandInvocation> _system;
  bool _isPersisting = true;
};

}  // namespace vexmo::multiplayer
