#pragma once

#include "connector/QueueExecutor.h"
#include "multiplayer/client/CorvelResult.h"
#include "multiplayer/client/MatchmakingResult.h"
#include "multiplayer/client/RoomCache.h"
#include "multiplayer/client/RoomParameters.h"
#include "multiplayer/rooms/RefreshResult.h"

namespace vexmo::multiplayer {

// The multiplayer client: the player's rooms, and everything that changes them. Every callback hears an outcome.
class MultiplayerMethods : public Owner {
 public:
  using RoomCallback = ResultCallback<RoomPtr>;
  static constexpr const char* FinishedGame = "finished";  // a room's status

  // The rooms of the last run are the current ones until the server answers.
  MultiplayerMethods(connector::QueueExecutor& queueExecutor, connector::CorvelCache& corvelCache);

  static MultiplayerMethods* Instance();  // the hub's; none without a hub
  static Event<const RefreshResultPtr&>& OnNewRefreshResult();

  RefreshResultPtr CurrentRefreshResult() const { return _current; }  // never none
  void SetCurrentRefreshResult(RefreshResultPtr result) { _current = std::move(result); }
  void ReplaceRoomInCurrentRefresh(RoomPtr room);
  std::shared_ptr<connector::MultiplayerRefreshResponse> GetCachedRefreshResponse() const;

  int64_t GetSelfUserId() const { return _queue.UserId; }
  bool CanDoPredictions() const { return GetSelfUserId() != 0; }

  // The game asks RefreshService, which announces the result. The answer takes the place of the predictions, but for
  // the players' states.
  void Refresh(ResultCallback<RefreshResultPtr> callback = {});
  void OnLogout();

  // These show in the current result at once, as predicted. The callback gets the server's room, which doesn't.
  void InviteToRoom(const InviteToRoomParameter& parameter, RoomCallback callback = {});
  void DeclineInviteToRoom(const DeclineInviteToRoomParameter& parameter, RoomCallback callback = {});
  void JoinRoom(const JoinRoomParameter& parameter, RoomCallback callback = {});
  void LeaveRoom(const LeaveRoomParameter& parameter, RoomCallback callback = {});
  void InvokeEngineCommands(const InvokeEngineCommandsParameter& parameter, RoomCallback callback = {});

  // The rooms of these two are in the current result when the callback runs.
  void CreateRoom(const CreateRoomParameter& parameter, RoomCallback callback = {});
  void StartMatchmaking(const StartMatchmakingParameters& parameters, ResultCallback<MatchmakingResult> callback = {});
  void PeekMatchmaking(const StartMatchmakingParameters& parameters, ResultCallback<MatchmakingResult> callback = {});

 private:
  template <class Request, class Value, class Read>
  void Send(Request request, CommandBatch commands, ResultCallback<Value> callback, Read read);
  void Predict(const std::function<RefreshResultPtr()>& prediction);
  void PredictCommands(const InvokeEngineCommandsParameter& parameter);

  connector::QueueExecutor& _queue;
  RoomCache _cache;
  RefreshResultPtr _current;
  std::vector<std::shared_ptr<const InvokeEngineCommandsParameter>> _stateUpdates;  // unanswered, the oldest first
};

}  // namespace vexmo::multiplayer
