#include "multiplayer/client/UnansweredMoves.h"

#include "connector/PersistedRequests.h"
#include "connector/records/Multiplayer.h"
#include "engine/core/Encoding.h"
#include "engine/core/Guarded.h"
#include "multiplayer/client/AsyncPredictionHandler.h"
#include "multiplayer/client/MultiplayerMethods.h"

namespace vexmo::multiplayer {

namespace {

CommandBatch CommandsOf(const connector::RawRequest& request) {
  CommandBatch commands;
  for (const auto& sent : request.data.Get<std::vector<connector::EngineCommand>>("commands")) {
    CommonEngineCommandRequest& command = commands.emplace_back().EngineCommandRequest;
    command.Command = sent.command;
    if (sent.genericPayload) command.GenericPayload = DictionaryGenericPayload(ParseJson(*sent.genericPayload, "move"));
    if (sent.payload) command.Payload = ByteArrayPayload(FromBase64(*sent.payload));
  }
  return commands;
}

}  // namespace

void ShowUnansweredMoves(MultiplayerMethods& client, connector::IPersistence& store) {
  const int64_t self = client.GetSelfUserId();
  connector::PersistedRequests stored({std::shared_ptr<void>(), &store});  // which stays the hub's
  for (const auto& [name, request] : stored.Read(self)) {
    const bool isJoin = request.uri == connector::RequestMultiplayerJoinRoom::Attribute.uri;
    if (!isJoin && request.uri != connector::RequestMultiplayerInvokeEngineCommands::Attribute.uri) continue;
    Guarded("unanswered moves", [&] {
      const InvokeEngineCommandsParameter moves{request.data.Get<std::string>("roomId"), CommandsOf(request)};
      RefreshResult rooms = *client.CurrentRefreshResult();
      const auto make = isJoin ? AsyncPredictionHandler::JoinRoom : AsyncPredictionHandler::InvokeEngineCommands;
      make(rooms, self, moves);
      if (const RoomPtr room = rooms.GetRoom(moves.RoomId)) client.ReplaceRoomInCurrentRefresh(room);
    });
  }
}

}  // namespace vexmo::multiplayer
