/*
 * Replays stored requests on the rooms that the player sees. Each raw request is matched by its
 * uri to one kind of move, its data is decoded, and AsyncPredictionHandler applies the move to the
 * current refresh result.
 */
#include "multiplayer/client/UnansweredMoves.h"

#include "connector/PersistedRequests.h"
#include "connector/records/MultiplayerRequests.h"
#include "engine/core/Encoding.h"
#include "multiplayer/client/AsyncPredictionHandler.h"
#include "multiplayer/client/MultiplayerMethods.h"

namespace vexmo::multiplayer {

namespace {

// The reverse of ToEngineCommand. A payload that wasn't sent stays empty, and the response stays
// null, so nobody is notified.
CommandBatch CommandsOf(const connector::RawRequest& request) {
  CommandBatch commands;
  for (const auto& sent : request.data.Get<std::vector<connector::EngineCommand>>("commands")) {
    // This reference is good only until the next emplace_back, which may move the elements.
    CommonEngineCommandRequest& command = commands.emplace_back().EngineCommandRequest;
    command.Command = sent.command;
    if (sent.genericPayload) command.GenericPayload = DictionaryGenericPayload(ParseJson(*sent.genericPayload, "move"));
    if (sent.payload) command.Payload = ByteArrayPayload(FromBase64(*sent.payload));
  }
  return commands;
}

// A request with any other uri changes nothing. The room id is read only after a match, as other
// requests needn't have one.
void Repeat(const connector::RawRequest& request, int64_t self, RefreshResult& rooms) {
  using Prediction = AsyncPredictionHandler;
  const auto asksTo = [&](const connector::APIAttribute& deed) { return request.uri == deed.uri; };
  const auto roomId = [&] { return request.data.Get<std::string>("roomId"); };
  if (asksTo(connector::RequestMultiplayerInvokeEngineCommands::Attribute))
    Prediction::InvokeEngineCommands(rooms, self, {roomId(), CommandsOf(request)});
  else if (asksTo(connector::RequestMultiplayerJoinRoom::Attribute))
    Prediction::JoinRoom(rooms, self, {roomId(), CommandsOf(request)});
  else if (asksTo(connector::RequestMultiplayerLeaveRoom::Attribute))
    Prediction::LeaveRoom(rooms, {roomId()});
  else if (asksTo(connector::RequestMultiplayerDeclineRoomInvite::Attribute))
    Prediction::DeclineInviteToRoom(rooms, {roomId(), request.data.Get<int64_t>("inviterUserId")});
}

}  // namespace

void ShowUnansweredMoves(MultiplayerMethods& client, connector::IPersistence& store) {
  const int64_t self = client.GetSelfUserId();
  // The pointer has no owner behind it, so letting go of it never deletes the store.
  connector::PersistedRequests stored({std::shared_ptr<void>(), &store});  // which stays the hub's
  // One change for each request, in the order in which they are read.
  for (const auto& entry : stored.Read(self))
    client.ChangeCurrentRefresh([&](RefreshResult& rooms) { Repeat(entry.request, self, rooms); });
}

}  // namespace vexmo::multiplayer
