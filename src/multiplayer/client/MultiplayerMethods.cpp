/*
 * Sends the player's multiplayer requests through the queue and keeps the current rooms in step
 * with the answers. An operation builds a request and, where its outcome can be foreseen, a change
 * that predicts it; Send queues the request, begins the operation in `_rooms` and lets a reader
 * turn the answer into a value and accept the operation. A failed request or an unreadable answer
 * refuses the operation instead, and the callback gets the error. Readers that change rooms parse
 * before they accept, so a broken answer leaves the told rooms as they were.
 */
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
using Prediction = AsyncPredictionHandler;

namespace {

// A type of its own, as ProcessWide is asked by type and another event could have the same
// signature.
struct RefreshListeners : Event<const RefreshResultPtr&> {};

std::optional<std::vector<EngineCommand>> ToEngineCommands(const CommandBatch& batch) {
  // No commands means an absent field, not an empty list. InvokeEngineCommands turns it back into
  // an empty one.
  if (batch.empty()) return std::nullopt;
  std::vector<EngineCommand> commands;
  for (const auto& command : batch) commands.push_back(command.EngineCommandRequest.ToEngineCommand());
  return commands;
}

std::vector<int64_t> ToUserIds(const std::vector<Invitee>& invitees) {
  std::vector<int64_t> ids;
  // Whichever kind an invitee is, its user id is sent, in the given order and with duplicates
  // kept. The predictions, by contrast, show just those given as a RoomParticipant.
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

// Gives back the reference it was given, so the result lives no longer than the record passed in.
const RoomCache::Record& Required(const RoomCache::Record& record) {
  if (!record) throw Error("the answer holds no room");
  return record;
}

// Throws when it is missing or broken.
RoomPtr ToRoom(const RoomCache::Record& record) {
  const auto room = std::make_shared<RoomFromCorvelConnector>(Required(record));
  // Called for its exceptions alone: a broken state fails here, while the operation can still be
  // refused, and not later in whoever reads the room.
  room->GameState();
  return room;
}

RoomPtr ReadRoom(const MultiplayerRoomResponse& answer) { return ToRoom(answer.room); }

MatchmakingResult ReadMatch(const MatchmakingResponse& answer) {
  MatchmakingResult match{answer.status, answer.roomId.value_or(""), answer.matchId.value_or("")};
  // Each room is guarded by itself, so of three records with a broken second one, two rooms
  // remain. If the broken one is the matched room, GetMatchedRoom throws later.
  for (const auto& record : answer.updatedRooms.Items())
    Guarded("matchmaking", [&] { match.UpdatedRooms.push_back(ToRoom(record)); });
  return match;
}

// Tells the commands' own response objects how the request ended. Without an error `Rejected`
// stays as it was.
void MarkResponses(const CommandBatch& commands, const std::exception_ptr& error) {
  for (const auto& command : commands) {
    const auto& response = command.AsyncEngineCommandResponse;
    if (!response) continue;
    if (error) {
      response->Rejected = true;
      response->RejectedReason = "connector error: " + MessageOf(error);
    }
    // The fields are set before the callback runs, since it is given this same object. A callback
    // that throws doesn't keep the later commands from being told.
    response->Received = true;
    Guarded(command.EngineCommandRequest.Command, [&] { response->ReceivedCallback(*response); });
  }
}

}  // namespace

// `_rooms` is made from `_cache`, so `_cache` must stay declared before it in the class: members
// are initialised in that order.
MultiplayerMethods::MultiplayerMethods(QueueExecutor& queueExecutor, CorvelCache& corvelCache)
    : _queue(queueExecutor), _cache(corvelCache), _rooms(RefreshResult(*_cache.GetCachedRefreshResponse())) {}

MultiplayerMethods* MultiplayerMethods::Instance() {
  auto* client = dynamic_cast<HubClient*>(services::Seam<backend::MultiplayerClient>::Get());
  // Null as well for a hub client that hasn't been connected yet, as `Methods` is empty until
  // then.
  return client && client->Methods && backend::Vantor::HasInstance() ? &*client->Methods : nullptr;
}

Event<const RefreshResultPtr&>& MultiplayerMethods::OnNewRefreshResult() { return ProcessWide<RefreshListeners>(); }

std::shared_ptr<MultiplayerRefreshResponse> MultiplayerMethods::GetCachedRefreshResponse() const {
  return _cache.GetCachedRefreshResponse();
}

void MultiplayerMethods::ReplaceRoomInCurrentRefresh(const RoomPtr& room) {
  ChangeCurrentRefresh([&](RefreshResult& told) {
    // Matched by id, because the invitation holds another object for the same room. Without this
    // the room would stand both as a room and as an invitation.
    if (!told.PutRoom(room))  // an accepted invitation becomes a room
      std::erase_if(told.ReceivedInvites, [&](const ReceivedInvite& invite) { return invite.Room->Id == room->Id; });
  });
}

// `change` shows until the answer is there. `read` accepts it and makes the callback's value of the answer; what it
// throws is the callback's error. The queue sends one request at a time, so an answer holds what was sent before it and
// nothing of what came after.
template <class Request, class Value, class Read>
void MultiplayerMethods::Send(Request request, CommandBatch commands, Rooms::Change change,
                              ResultCallback<Value> callback, Read read) {
  // Queued before the operation begins: if queueing throws, no prediction is left behind that no
  // answer would ever take away.
  const auto answer = _queue.QueueRequest(std::move(request));
  // Without a user id there is nobody to predict for. The operation is begun all the same, as the
  // reader has to accept it.
  const auto operation = _rooms.Begin(CanDoPredictions() ? std::move(change) : nullptr);
  // Hangs on the queue's answer itself and not on the chain below, so commands aren't marked as
  // rejected when the request went through but `read` threw.
  answer.OnSettled(
      [commands = std::move(commands)](const std::exception_ptr& error) { MarkResponses(commands, error); });
  using Result = CorvelResult<Value>;
  answer.Then(this, [operation, read = std::move(read)](const auto& response) { return read(response, operation); })
      .Then([callback](const Value& value) {
        // Guarded, because an exception from the callback would otherwise arrive in the handler
        // below, which would refuse an accepted operation and call the callback a second time.
        Guarded(Request::Attribute.uri, [&] { callback(Result::CreateWithResult(value)); });
      })
      .OnSettled([self = Ref(this), operation, callback](const std::exception_ptr& error) {
        if (!error) return;
        // Refused before the callback runs, so it finds the rooms without the prediction. If this
        // client is gone, the callback still hears the error.
        if (self) self->_rooms.Refuse(operation);
        callback(Result::CreateWithError(error));
      });
}

// The room as it stands with what came after the operation; as the server sent it when the player is out of it.
RoomPtr MultiplayerMethods::TakeRoom(const Rooms::Operation& operation, const RoomPtr& room) {
  // With commands A and B sent one after the other, the answer to A puts the server's room in
  // place, and the current result then shows B's prediction on top of it. The callback gets that
  // room, not the bare answer.
  _rooms.Accept(operation, [&](RefreshResult& told) { told.ReplaceRoom(room); });
  const RoomPtr current = CurrentRefreshResult()->FindRoom(room->Id);
  return current ? current : room;
}

template <class Request, class Parameter>
void MultiplayerMethods::Operate(Request request, const Parameter& parameter, RoomCallback callback,
                                 Rooms::Change change) {
  Send(std::move(request), parameter.InvokedCommands, std::move(change), std::move(callback),
       [this](const MultiplayerRoomResponse& answer, const Rooms::Operation& operation) {
         // ReadRoom runs first, so an answer without a usable room throws before anything is
         // accepted, and Send withdraws the prediction.
         return TakeRoom(operation, ReadRoom(answer));
       });
}

void MultiplayerMethods::Refresh(ResultCallback<RefreshResultPtr> callback) {
  RequestMultiplayerRefresh request;
  request.roomCacheEntries = _cache.DescribeRooms();
  const ResultCallback<RefreshResultPtr> announce = [callback](const CorvelResult<RefreshResultPtr>& result) {
    // The caller hears the result before the listeners do, and is guarded so that its exception
    // can't keep them from hearing it.
    Guarded("refresh", [&] { callback(result); });
    // HasError has to be asked here even if the callback did so already or ignored the result,
    // since Result throws on an unchecked one. Listeners aren't told of failures.
    if (!result.HasError()) OnNewRefreshResult()(result.Result());
  };
  Send(std::move(request), {}, {}, announce,
       [this](const MultiplayerRefreshResponse& answer, const Rooms::Operation& operation) {
         // The answer is merged into the cache, and the rooms are built from the merged response,
         // not from the answer alone.
         const RefreshResult rooms(*_cache.MergeRefreshAnswer(answer));
         // Replaces the told rooms as a whole. Operations sent after the refresh and still
         // unanswered show again in the result returned below.
         _rooms.Accept(operation, [&](RefreshResult& told) { told = rooms; });
         return CurrentRefreshResult();
       });
}

void MultiplayerMethods::OnLogout() {
  MultiplayerGameStateUtils::ClearCache();
  const auto dispose = [](const RoomPtr& room) {
    // Rooms of another class, such as predicted copies, give null here and are passed over.
    if (const auto* sent = dynamic_cast<const RoomFromCorvelConnector*>(room.get())) sent->Dispose();
  };
  // Holding the pointer keeps the lists alive through the three loops. Reset comes last, so that
  // they still go over the rooms from before the logout.
  const RefreshResultPtr current = CurrentRefreshResult();
  std::ranges::for_each(current->Rooms, dispose);
  std::ranges::for_each(current->SentInvites, dispose, &SentInvite::Room);
  std::ranges::for_each(current->ReceivedInvites, dispose, &ReceivedInvite::Room);
  _rooms.Reset();
}

void MultiplayerMethods::CreateRoom(const CreateRoomParameter& parameter, RoomCallback callback) {
  // Thrown straight at the caller, before anything is queued; the callback isn't called.
  if (parameter.RoomTemplateName.Identifier.empty()) throw std::invalid_argument("roomType is null");
  RequestMultiplayerCreateRoom request;
  request.roomTemplateName = parameter.RoomTemplateName.Identifier;
  if (!parameter.Invitees.empty()) request.invitees = ToUserIds(parameter.Invitees);
  // Present even when the game gives no parameters; then its clientParameters are left as they
  // were made.
  request.initEngineParameters.emplace();
  if (parameter.GameInitParameter)
    request.initEngineParameters->clientParameters = parameter.GameInitParameter->ClientParameters;
  request.commands = ToEngineCommands(parameter.InvokedCommands);
  request.matchAlreadyInvited = parameter.MatchAlreadyInvited;

  // Nothing is predicted for a new room, so its sent invitations are entered here, together with
  // the room that the server made. Invitees given in another form than RoomParticipant get no
  // entry.
  const auto addRoom = [this, invitees = parameter.Invitees](const MultiplayerRoomResponse& answer,
                                                             const Rooms::Operation& operation) {
    const RoomPtr room = ReadRoom(answer);
    _rooms.Accept(operation, [&](RefreshResult& told) {
      told.PutRoomLast(room);
      for (const Invitee& each : invitees)
        if (const auto* invitee = std::get_if<RoomParticipant>(&each)) told.SentInvites.push_back({room, *invitee});
    });
    return room;
  };
  Send(std::move(request), parameter.InvokedCommands, {}, std::move(callback), addRoom);
}

void MultiplayerMethods::InviteToRoom(const InviteToRoomParameter& parameter, RoomCallback callback) {
  auto request = RoomRequest<RequestMultiplayerInviteToRoom>(parameter);
  request.invitees = ToUserIds(parameter.Invitees);
  // The change captures the user id and the parameter by value, since it is handed over to
  // `_rooms` and can outlive this call.
  Operate(
      std::move(request), parameter, std::move(callback),
      [self = GetSelfUserId(), parameter](RefreshResult& rooms) { Prediction::InviteToRoom(rooms, self, parameter); });
}

void MultiplayerMethods::DeclineInviteToRoom(const DeclineInviteToRoomParameter& parameter, RoomCallback callback) {
  auto request = RoomRequest<RequestMultiplayerDeclineRoomInvite>(parameter);
  // Several players may have invited to the same room, so the room id alone doesn't tell which
  // invitation is declined.
  request.inviterUserId = parameter.Inviter;
  Operate(std::move(request), parameter, std::move(callback),
          [parameter](RefreshResult& rooms) { Prediction::DeclineInviteToRoom(rooms, parameter); });
}

void MultiplayerMethods::JoinRoom(const JoinRoomParameter& parameter, RoomCallback callback) {
  Operate(RoomRequest<RequestMultiplayerJoinRoom>(parameter), parameter, std::move(callback),
          [self = GetSelfUserId(), parameter](RefreshResult& rooms) { Prediction::JoinRoom(rooms, self, parameter); });
}

void MultiplayerMethods::LeaveRoom(const LeaveRoomParameter& parameter, RoomCallback callback) {
  // When the room is no longer among the current ones, the callback gets it as the server sent it.
  Operate(RoomRequest<RequestMultiplayerLeaveRoom>(parameter), parameter, std::move(callback),
          [parameter](RefreshResult& rooms) { Prediction::LeaveRoom(rooms, parameter); });
}

void MultiplayerMethods::InvokeEngineCommands(const InvokeEngineCommandsParameter& parameter, RoomCallback callback) {
  RequestMultiplayerInvokeEngineCommands request;
  request.roomId = parameter.RoomId;
  request.commands = ToEngineCommands(parameter.InvokedCommands).value_or(std::vector<EngineCommand>());
  // Describes the room as the cache has it; the answer is merged with that same cache below.
  request.roomCacheEntry = _cache.DescribeRoom(parameter.RoomId);
  const auto merge = [this, roomId = parameter.RoomId](const MultiplayerRoomResponse& answer,
                                                       const Rooms::Operation& operation) {
    // Checked before the merge, so that a wrong room never gets into the cache. The exception
    // refuses the operation and becomes the callback's error.
    if (Required(answer.room)->id != roomId) throw Error("the answer holds another room than " + roomId);
    return TakeRoom(operation, ToRoom(_cache.MergeCommandAnswer(*answer.room)));
  };
  Send(
      std::move(request), parameter.InvokedCommands,
      [self = GetSelfUserId(), parameter](RefreshResult& rooms) {
        Prediction::InvokeEngineCommands(rooms, self, parameter);
      },
      std::move(callback), merge);
}

void MultiplayerMethods::StartMatchmaking(const StartMatchmakingParameters& parameters,
                                          ResultCallback<MatchmakingResult> callback) {
  const auto addRooms = [this](const MatchmakingResponse& answer, const Rooms::Operation& operation) {
    const MatchmakingResult match = ReadMatch(answer);
    _rooms.Accept(operation, [&](RefreshResult& told) {
      // Rooms that couldn't be read are already left out here. The others are taken in even when
      // the matched one is missing, which shows when the callback asks for it.
      for (const RoomPtr& room : match.UpdatedRooms) told.PutRoomLast(room);
    });
    return match;
  };
  Send(MatchmakerRequest<RequestStartMatchmaking>(parameters), {}, {}, std::move(callback), addRooms);
}

void MultiplayerMethods::PeekMatchmaking(const StartMatchmakingParameters& parameters,
                                         ResultCallback<MatchmakingResult> callback) {
  const auto read = [this](const MatchmakingResponse& answer, const Rooms::Operation& operation) {
    // Accepted without a change: the rooms of a peek go to the callback and aren't added to the
    // current ones.
    _rooms.Accept(operation);
    return ReadMatch(answer);
  };
  Send(MatchmakerRequest<RequestPeekMatchmaking>(parameters), {}, {}, std::move(callback), read);
}

}  // namespace vexmo::multiplayer
