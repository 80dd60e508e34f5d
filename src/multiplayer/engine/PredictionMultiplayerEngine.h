#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "multiplayer/engine/AsyncInvokedCommand.h"
#include "multiplayer/engine/PredictionCommandContext.h"
#include "multiplayer/engine/PredictionRoomAdapter.h"

namespace vexmo::multiplayer {

struct PredictionCommandRequest : CommonEngineCommandRequest {
  int64_t InvokerUserId = 0;
};

// The client's copy of a game type's rules, which shows a command's effect before the server answers. An engine serves
// one copy of a room for one batch. A command that its rules don't know just enters the history.
class PredictionMultiplayerEngine {
 public:
  virtual ~PredictionMultiplayerEngine() = default;

  template <class Engine>
  static void RegisterEngine(const std::string& gameType) {
    Register(gameType, [] { return std::make_unique<Engine>(); });
  }
  static bool HasRegisteredEngine(const std::string& gameType);
  static std::unique_ptr<PredictionMultiplayerEngine> CreateEngine(const std::string& gameType);  // throws without one

  void InitEngine(MutableRoom& room);
  void InvokeCommand(const PredictionCommandRequest& request);

 protected:
  virtual void Init() {}
  virtual void HandleCommand([[maybe_unused]] const std::string& command, PredictionCommandContext&) {}

  // The room as it is without the command being handled.
  const IRoom& GetRoom() const { return *_room; }
  PredictionRoomAdapter GetRoomAdapter() const { return PredictionRoomAdapter(*_room); }
  MutableMultiplayerGameState& GetGameState() const { return _room->MutableGameState(); }
  std::optional<std::string> GetClientParameter(const std::string& key) const;
  std::optional<std::string> GetServerParameter(const std::string& key) const;
  static int64_t GetCurrentTimeInMilli();

  using Invocations = std::vector<CommonCommandInvocation>;
  using Names = CommandInvocationStack::Names;
  int GetNumberOfTotalInvocations() const { return History().TotalInvocations(); }
  int GetNumberOfAvailableInvocations() const { return History().AvailableInvocations(); }
  const Invocations& GetAllCommandInvocations() const { return History().GetAllAvailableInvocations(); }
  Invocations GetAllCommandInvocations(Names commands) const { return History().GetAllAvailableInvocations(commands); }
  // These two throw when there is none.
  const CommonCommandInvocation& GetLastInvocation(Names commands) const {
    return History().GetLastInvocation(commands);
  }
  const CommonCommandInvocation& GetLastInvocationByPredicate(
      const CommandInvocationStack::Predicate& predicate) const {
    return History().GetLastInvocationByPredicate(predicate);
  }

  // Copies: a change counts once it is put back.
  template <class T>
  std::optional<T> GetGenericState() const {
    return CopyOf<T>(GetGameState().GenericState());
  }
  template <class T>
  std::optional<T> GetParticipantGenericState(int64_t userId) const {
    return CopyOf<T>(StateOf(userId).GenericState);
  }

  template <class T>
  void PutGenericState(const T& record) {
    GetGameState().MutableGenericState().SetPayload(record);
  }
  template <class T>
  void PutParticipantGenericState(int64_t userId, const T& record) {
    StateOf(userId).GenericState.SetPayload(record);
  }
  void PutParticipantState(int64_t userId, std::string bytes);

 private:
  using Factory = std::function<std::unique_ptr<PredictionMultiplayerEngine>()>;
  struct Registry;

  static void Register(const std::string& gameType, Factory factory);
  const CommandInvocationStack& History() const { return GetGameState().CommandInvocationStack(); }
  CommonParticipantState& StateOf(int64_t userId) const;
  template <class T>
  static std::optional<T> CopyOf(const DictionaryGenericPayload& payload) {
    return payload.Empty() ? std::nullopt : std::optional(payload.GetPayload<T>());
  }

  MutableRoom* _room = nullptr;
};

}  // namespace vexmo::multiplayer
