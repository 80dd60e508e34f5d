#include "multiplayer/client/MultiplayerMethods.h"

#include "connector/records/MultiplayerRequests.h"
#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "multiplayer/client/AsyncPredictionHandler.h"
#include "multiplayer/client/HubClient.h"
#include "multiplayer/rooms/MultiplayerGameStateUtils.h"
#include "multiplayer/rooms/RoomFromCorvelConnector.h"
#include "multiplayer/rules/EventRules.h"

namespace vexmo::multiplayer {

using namespace connector;

namespace {

struct RefreshListeners : Event<const RefreshResultPtr&> {};

std::optional<std::vector<EngineCommand>> ToEngineCommands(const CommandBatch& batch) {
  if (batch.empty()) return std::nullopt;
  std::vector<EngineCommand> commands;
  for (const auto& command : batch) commands.push_back(command.EngineCommandRequest.ToEngineCommand());
  return commands;
}

std::vector<int64_t> ToUserIds(const std::vector<Invitee>& invitees) {
  std::vector<int64_t> ids;
  for (const Invitee& invitee : invitees) std::visit([&](const auto& each) { ids.push_back(each.UserId); }, invitee);
  return ids;
}

template <class Request, class Parameter>
Request RoomRequest(const Parameter& parameter) {
  Request request;
  request.roomId = parameter.RoomId;
  request.commands = ToEngineCommands(parameter.InvokedCommands);
  return request;
}

template <class Request>
Request MatchmakerRequest(const StartMatchmakingParameters& parameters) {
  Request request;
  request.matchmakerTemplateName = parameters.MatchmakerTemplateName.Identifier;
  if (const auto& given = parameters.MatchmakerParameters)
    request.matchmakerParameters = MatchmakerParameters{given->ClientParameters, ToEngineCommands(given->Commands)};
  return request;
}

const RoomCache::Record& Required(const RoomCache::Record& record) {
  if (!record) throw Error("the answer holds no room");
  return record;
}

// Throws when it is missing or broken.
RoomPtr ToRoom(const RoomCache::Record& record) {
  const auto room = std::make_shared<RoomFromCorvelConnector>(Required(record));
  room->GameState();
  return room;
}

RoomPtr ReadRoom(const MultiplayerRoomResponse& answer) { return ToRoom(answer.room); }

MatchmakingResult ReadMatch(const MatchmakingResponse& answer) {
  MatchmakingResult match{answer.status, answer.roomId.value_or(""), answer.matchId.value_or("")};
  for (const auto& record : answer.updatedRooms.Items())
    Guarded("matchmaking", [&] { match.UpdatedRooms.push_back(ToRoom(record)); });
  return match;
}

bool UpdatesPlayerState(const InvokeEngineCommandsParameter& parameter) {
  return std::ranges::any_of(parameter.InvokedCommands, [](const AsyncInvokedCommand& command) {
    return command.EngineCommandRequest.Command == CommandName::UpdateParticipantState;
  });
}

// An answer tells how the room was before the updates that came after its request.
RoomPtr WithLaterUpdates(RoomPtr room, int64_t invoker,
                         const std::vector<std::shared_ptr<const InvokeEngineCommandsParameter>>& updates) {
  Guarded("later updates", [&] {
    RefreshResult own;
    own.Rooms = {room};
    for (const auto& update : updates)
      if (update->RoomId == room->Id) own = *AsyncPredictionHandler::InvokeEngineCommands(own, invoker, *update);
    room = own.Rooms.front();
  });
  return room;
}

void MarkResponses(const CommandBatch& commands, const std::exception_ptr& error) {
  for (const auto& command : commands) {
    const auto& response = command.AsyncEngineCommandResponse;
    if (!response) continue;
    if (error) {
      response->Rejected = true;
      response->RejectedReason = "connector error: " + MessageOf(error);
    }
    response->Received = true;
    Guarded(command.EngineCommandRequest.Command, [&] { response->ReceivedCallback(*response); });
  }
}

}  // namespace

MultiplayerMethods::MultiplayerMethods(QueueExecutor& queueExecutor, CorvelCache& corvelCache)
    : _queue(queueExecutor),
      _cache(corvelCache),
      _current(std::make_shared<RefreshResult>(*_cache.GetCachedRefreshResponse())) {}

MultiplayerMethods* MultiplayerMethods::Instance() {
  auto* client = dynamic_cast<HubClient*>(services::Seam<backend::MultiplayerClient>::Get());
  return client && client->Methods && backend::Vantor::HasInstance() ? &*client->Methods : nullptr;
}

Event<const RefreshResultPtr&>& MultiplayerMethods::OnNewRefreshResult() { return ProcessWide<RefreshListeners>(); }

std::shared_ptr<MultiplayerRefreshResponse> MultiplayerMethods::GetCachedRefreshResponse() const {
  return _cache.GetCachedRefreshResponse();
}

void MultiplayerMethods::ReplaceRoomInCurrentRefresh(RoomPtr room) {
  const auto changed = _current->Copy();
  changed->PutRoom(std::move(room));
  _current = changed;
}

// `read` makes the callback's value of the answer; what it throws is the callback's error.
template <class Request, class Value, class Read>
void MultiplayerMethods::Send(Request request, CommandBatch commands, ResultCallback<Value> callback, Read read) {
  const auto answer = _queue.QueueRequest(std::move(request));
  answer.OnSettled(
      [commands = std::move(commands)](const std::exception_ptr& error) { MarkResponses(commands, error); });
  using Result = CorvelResult<Value>;
  answer.Then(this, std::move(read))
      .Then([callback](const Value& value) {
        Guarded(Request::Attribute.uri, [&] { callback(Result::CreateWithResult(value)); });
      })
      .OnSettled([callback](const std::exception_ptr& error) {
        if (error) callback(Result::CreateWithError(error));
      });
}

void MultiplayerMethods::Predict(const std::function<RefreshResultPtr()>& prediction) {
  if (!CanDoPredictions()) return;
  try {
    _current = prediction();
  } catch (const std::exception& error) {
    Log::Error("could not do prediction, error");
    Log::Error(error.what());
  }
}

void MultiplayerMethods::Refresh(ResultCallback<RefreshResultPtr> callback) {
  RequestMultiplayerRefresh request;
  request.roomCacheEntries = _cache.DescribeRooms();
  const ResultCallback<RefreshResultPtr> announce = [callback](const CorvelResult<RefreshResultPtr>& result) {
    Guarded("refresh", [&] { callback(result); });
    if (!result.HasError()) OnNewRefreshResult()(result.Result());
  };
  Send(std::move(request), {}, announce, [this](const MultiplayerRefreshResponse& answer) {
    _current = std::make_shared<RefreshResult>(*_cache.MergeRefreshAnswer(answer));
    // The server hasn't seen these yet. A game that went on from an older state would overwrite them.
    for (const auto& update : _stateUpdates) PredictCommands(*update);
    return _current;
  });
}

void MultiplayerMethods::OnLogout() {
  _stateUpdates.clear();
  MultiplayerGameStateUtils::ClearCache();
  const auto dispose = [](const RoomPtr& room) {
    if (const auto* sent = dynamic_cast<const RoomFromCorvelConnector*>(room.get())) sent->Dispose();
  };
  std::ranges::for_each(_current->Rooms, dispose);
  std::ranges::for_each(_current->SentInvites, dispose, &SentInvite::Room);
  std::ranges::for_each(_current->ReceivedInvites, dispose, &ReceivedInvite::Room);
  _current = std::make_shared<RefreshResult>();
}

void MultiplayerMethods::CreateRoom(const CreateRoomParameter& parameter, RoomCallback callback) {
  if (parameter.RoomTemplateName.Identifier.empty()) throw std::invalid_argument("roomType is null");
  RequestMultiplayerCreateRoom request;
  request.roomTemplateName = parameter.RoomTemplateName.Identifier;
  if (!parameter.Invitees.empty()) request.invitees = ToUserIds(parameter.Invitees);
  request.initEngineParameters.emplace();
  if (parameter.GameInitParameter)
    request.initEngineParameters->clientParameters = parameter.GameInitParameter->ClientParameters;
  request.commands = ToEngineCommands(parameter.InvokedCommands);
  request.matchAlreadyInvited = parameter.MatchAlreadyInvited;

  const auto addRoom = [this, invitees = parameter.Invitees](const MultiplayerRoomResponse& answer) {
    const RoomPtr room = ReadRoom(answer);
    const auto changed = _current->Copy();
    changed->PutRoomLast(room);
    for (const Invitee& each : invitees)
      if (const auto* invitee = std::get_if<RoomParticipant>(&each)) changed->SentInvites.push_back({room, *invitee});
    _current = changed;
    return room;
  };
  Send(std::move(request), parameter.InvokedCommands, std::move(callback), addRoom);
}

void MultiplayerMethods::InviteToRoom(const InviteToRoomParameter& parameter, RoomCallback callback) {
  Predict([&] { return AsyncPredictionHandler::InviteToRoom(*_current, GetSelfUserId(), parameter); });
  auto request = RoomRequest<RequestMultiplayerInviteToRoom>(parameter);
  request.invitees = ToUserIds(parameter.Invitees);
  Send(std::move(request), parameter.InvokedCommands, std::move(callback), ReadRoom);
}

void MultiplayerMethods::DeclineInviteToRoom(const DeclineInviteToRoomParameter& parameter, RoomCallback callback) {
  Predict([&] { return AsyncPredictionHandler::DeclineInviteToRoom(*_current, parameter); });
  auto request = RoomRequest<RequestMultiplayerDeclineRoomInvite>(parameter);
  request.inviterUserId = parameter.Inviter;
  Send(std::move(request), parameter.InvokedCommands, std::move(callback), ReadRoom);
}

void MultiplayerMethods::JoinRoom(const JoinRoomParameter& parameter, RoomCallback callback) {
  Predict([&] { return AsyncPredictionHandler::JoinRoom(*_current, GetSelfUserId(), parameter); });
  Send(RoomRequest<RequestMultiplayerJoinRoom>(parameter), parameter.InvokedCommands, std::move(callback), ReadRoom);
}

void MultiplayerMethods::LeaveRoom(const LeaveRoomParameter& parameter, RoomCallback callback) {
  Predict([&] { return AsyncPredictionHandler::LeaveRoom(*_current, parameter); });
  Send(RoomRequest<RequestMultiplayerLeaveRoom>(parameter), parameter.InvokedCommands, std::move(callback), ReadRoom);
}

void MultiplayerMethods::PredictCommands(const InvokeEngineCommandsParameter& parameter) {
  Predict([&] { return AsyncPredictionHandler::InvokeEngineCommands(*_current, GetSelfUserId(), parameter); });
}

void MultiplayerMethods::InvokeEngineCommands(const InvokeEngineCommandsParameter& parameter, RoomCallback callback) {
  PredictCommands(parameter);
  if (UpdatesPlayerState(parameter)) {
    const auto update = _stateUpdates.emplace_back(std::make_shared<const InvokeEngineCommandsParameter>(parameter));
    callback = {this, [this, update, callback](const CorvelResult<RoomPtr>& answer) {
                  std::erase(_stateUpdates, update);
                  callback(answer.Select(
                      [this](const RoomPtr& room) { return WithLaterUpdates(room, GetSelfUserId(), _stateUpdates); }));
                }};
  }
  RequestMultiplayerInvokeEngineCommands request;
  request.roomId = parameter.RoomId;
  request.commands = ToEngineCommands(parameter.InvokedCommands).value_or(std::vector<EngineCommand>());
  request.roomCacheEntry = _cache.DescribeRoom(parameter.RoomId);
  const auto merge = [this, roomId = parameter.RoomId](const MultiplayerRoomResponse& answer) {
    if (Required(answer.room)->id != roomId) throw Error("the answer holds another room than " + roomId);
    return ToRoom(_cache.MergeCommandAnswer(*answer.room));
  };
  Send(std::move(request), parameter.InvokedCommands, std::move(callback), merge);
}

void MultiplayerMethods::StartMatchmaking(const StartMatchmakingParameters& parameters,
                                          ResultCallback<MatchmakingResult> callback) {
  const auto addRooms = [this](const MatchmakingResponse& answer) {
    MatchmakingResult match = ReadMatch(answer);
    const auto changed = _current->Copy();
    for (const RoomPtr& room : match.UpdatedRooms) changed->PutRoomLast(room);
    _current = changed;
    return match;
  };
  Send(MatchmakerRequest<RequestStartMatchmaking>(parameters), {}, std::move(callback), addRooms);
}

void MultiplayerMethods::PeekMatchmaking(const StartMatchmakingParameters& parameters,
                                         ResultCallback<MatchmakingResult> callback) {
  Send(MatchmakerRequest<RequestPeekMatchmaking>(parameters), {}, std::move(callback), ReadMatch);
}

}  // namespace vexmo::multiplayer
