/*
 * Keeps a process-wide table from game types to engine factories and runs commands through the
 * engines made from it. InitEngine must come before InvokeCommand, since the room and its state
 * are reached through the pointer that it sets. A command goes to the virtual HandleCommand with a
 * context of its own, and what the context holds afterwards decides what enters the room's
 * history.
 */
#include "multiplayer/engine/PredictionMultiplayerEngine.h"

#include "engine/core/Clock.h"
#include "engine/core/ProcessWide.h"
#include "services/time/CommonHelper.h"

namespace vexmo::multiplayer {

struct PredictionMultiplayerEngine::Registry : std::map<std::string, Factory> {};

// A second registration for the same game type replaces the first.
void PredictionMultiplayerEngine::Register(const std::string& gameType, Factory factory) {
  ProcessWide<Registry>()[gameType] = std::move(factory);
}

bool PredictionMultiplayerEngine::HasRegisteredEngine(const std::string& gameType) {
  return ProcessWide<Registry>().contains(gameType);
}

std::unique_ptr<PredictionMultiplayerEngine> PredictionMultiplayerEngine::CreateEngine(const std::string& gameType) {
  // Tested first, because operator[] would add an empty factory for an unknown type.
  if (!HasRegisteredEngine(gameType)) throw std::runtime_error("no rules for the game type " + gameType);
  return ProcessWide<Registry>()[gameType]();
}

void PredictionMultiplayerEngine::InitEngine(MutableRoom& room) {
  // The room isn't owned and must outlive the engine's use of it. It is set before Init, so that
  // the rules can already read it there.
  _room = &room;
  Init();
}

void PredictionMultiplayerEngine::InvokeCommand(const PredictionCommandRequest& request) {
  CommandInvocationStack& history = GetGameState().MutableCommandInvocationStack();
  // The context gets its own copy of the history with the command added; the room's history lacks
  // the command while the rules run.
  PredictionCommandContext context(history, {request.Command, GetCurrentTimeInMilli(), request.GenericPayload,
                                             request.Payload, request.InvokerUserId});
  HandleCommand(request.Command, context);
  // The command goes in ahead of the system commands that it caused. Those enter even when the
  // rules keep the command itself out.
  if (context.IsPersistingCommandInvocation()) history.AddCommandInvocation(context.GetInvocation());
  for (const auto& added : context.GetSystemCommandInvocations())
    history.AddCommandInvocation(
        {added.Command, GetCurrentTimeInMilli(), added.GenericPayload, added.Payload, CommonCommandInvocation::System});
}

std::optional<std::string> PredictionMultiplayerEngine::GetClientParameter(const std::string& key) const {
  return GetGameState().GameMetadata().ClientParameters.Get(key);
}

std::optional<std::string> PredictionMultiplayerEngine::GetServerParameter(const std::string& key) const {
  return GetGameState().GameMetadata().ServerParameters.Get(key);
}

int64_t PredictionMultiplayerEngine::GetCurrentTimeInMilli() {
  return services::CommonHelper::GetCurrentServerTime().EpochMilliseconds();
}

void PredictionMultiplayerEngine::PutParticipantState(int64_t userId, std::string bytes) {
  StateOf(userId).State.SetByteArray(std::move(bytes));
}

CommonParticipantState& PredictionMultiplayerEngine::StateOf(int64_t userId) const {
  // A user without a state gets an empty one here, also when the call comes from a getter.
  return GetGameState().MutableParticipantStates().GetMutableParticipantState(userId);
}

}  // namespace vexmo::multiplayer
