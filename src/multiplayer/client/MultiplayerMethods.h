#pragma once

#include "connector/QueueExecutor.h"
#include "multiplayer/client/CorvelResult.h"
#include "multiplayer/client/MatchmakingResult.h"
#include "multiplayer/client/RoomCache.h"
#include "multiplayer/client/RoomParameters.h"
#include "multiplayer/rooms/RefreshResult.h"
#include "services/caching/Predicted.h"

namespace vexmo::multiplayer {

// The multiplayer client: the player's rooms, and everything that changes them. Every callback hears an outcome, and
// finds it in the current rooms.
class MultiplayerMethods : public Owner {
 public:
  using RoomCallback = ResultCallback<RoomPtr>;
  static constexpr const char* FinishedGame = "finished";  // a room's status

  // The rooms of the last run are the current ones until the server answers.
  MultiplayerMethods(connector::QueueExecutor& queueExecutor, connector::CorvelCache& corvelCache);

  static MultiplayerMethods* Instance();  // the hub's; none without a hub
  static Event<const RefreshResultPtr&>& OnNewRefreshResult();

  // As the server last told them, with everything done that it hasn't answered; never none.
  RefreshResultPtr CurrentRefreshResult() const { return _rooms.Current(); }
  void ReplaceRoomInCurrentRefresh(const RoomPtr& room);  // by one that the server told
  void ChangeCurrentRefresh(const std::function<void(RefreshResult&)>& change) { _rooms.Accept(_rooms.Begin(change)); }
  std::shared_ptr<connector::MultiplayerRefreshResponse> GetCachedRefreshResponse() const;

  int64_t GetSelfUserId() const { return _queue.UserId; }
  bool CanDoPredictions() const { return GetSelfUserId() != 0; }

  // The game asks RefreshService, which announces the result.
  void Refresh(ResultCallback<RefreshResultPtr> callback = {});
  void OnLogout();

  // These show in the current result at once, as predicted, and no longer once they are refused.
  void InviteToRoom(const InviteToRoomParameter& parameter, RoomCallback callback = {});
  void DeclineInviteToRoom(const DeclineInviteToRoomParameter& parameter, RoomCallback callback = {});
  void JoinRoom(const JoinRoomParameter& parameter, RoomCallback callback = {});
  void LeaveRoom(const LeaveRoomParameter& parameter, RoomCallback callback = {});
  void InvokeEngineCommands(const InvokeEngineCommandsParameter& parameter, RoomCallback callback = {});

  // Only the server can tell what these bring.
  void CreateRoom(const CreateRoomParameter& parameter, RoomCallback callback = {});
  void StartMatchmaking(const StartMatchmakingParameters& parameters, ResultCallback<MatchmakingResult> callback = {});
  void PeekMatchmaking(const StartMatchmakingParameters& parameters, ResultCallback<MatchmakingResult> callback = {});

 private:
  using Rooms = services::Predicted<RefreshResult>;

  template <class Request, class Value, class Read>
  void Send(Request request, CommandBatch commands, Rooms::Change change, ResultCallback<Value> callback, Read read);
  template <class Request, class Parameter>
  void Operate(Request request, const Parameter& parameter, RoomCallback callback, Rooms::Change change);
  RoomPtr TakeRoom(const Rooms::Operation& operation, const RoomPtr& room);

  connector::QueueExecutor& _queue;
  RoomCache _cache;
  Rooms _rooms;
};

}  // namespace vexmo::multiplayer
