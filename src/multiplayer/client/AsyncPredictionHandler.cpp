#include "multiplayer/client/AsyncPredictionHandler.h"

#include "engine/core/Log.h"
#include "multiplayer/engine/PredictionMultiplayerEngine.h"

namespace vexmo::multiplayer {

namespace {

// Puts a copy with the commands applied wherever the room stands; none when it stands nowhere.
RoomPtr ApplyCommands(RefreshResult& result, const std::string& roomId, int64_t invoker, const CommandBatch& commands) {
  const RoomPtr source = result.FindRoom(roomId);
  if (!source) return nullptr;
  const auto room = std::make_shared<MutableRoom>(*source);
  const auto engine = PredictionMultiplayerEngine::CreateEngine(room->GameType);
  engine->InitEngine(*room);
  for (const auto& command : commands) engine->InvokeCommand({command.EngineCommandRequest, invoker});

  if (result.GetRoom(roomId)) result.PutRoom(room);
  for (auto& invite : result.SentInvites)
    if (invite.Room->Id == roomId) invite.Room = room;
  for (auto& invite : result.ReceivedInvites)
    if (invite.Room->Id == roomId) invite.Room = room;
  return room;
}

}  // namespace

RefreshResultPtr AsyncPredictionHandler::InvokeEngineCommands(const RefreshResult& result, int64_t invoker,
                                                              const InvokeEngineCommandsParameter& parameter) {
  const auto predicted = result.Copy();
  if (ApplyCommands(*predicted, parameter.RoomId, invoker, parameter.InvokedCommands))
    Log::Information("made prediction on InvokeEngineCommands");
  return predicted;
}

RefreshResultPtr AsyncPredictionHandler::InviteToRoom(const RefreshResult& result, int64_t invoker,
                                                      const InviteToRoomParameter& parameter) {
  const auto predicted = result.Copy();
  const RoomPtr room = ApplyCommands(*predicted, parameter.RoomId, invoker, parameter.InvokedCommands);
  if (!room) return predicted;
  for (const Invitee& each : parameter.Invitees) {
    const auto* invitee = std::get_if<RoomParticipant>(&each);
    const auto isTheirs = [&](const SentInvite& sent) {
      return sent.Room == room && sent.Invitee.UserId == invitee->UserId;
    };
    if (invitee && std::ranges::none_of(predicted->SentInvites, isTheirs))
      predicted->SentInvites.push_back({room, *invitee});
  }
  Log::Information("made prediction on InviteToRoom");
  return predicted;
}

RefreshResultPtr AsyncPredictionHandler::DeclineInviteToRoom(const RefreshResult& result,
                                                             const DeclineInviteToRoomParameter& parameter) {
  const auto predicted = result.Copy();
  std::erase_if(predicted->ReceivedInvites, [&](const ReceivedInvite& invite) {
    return invite.Room->Id == parameter.RoomId && invite.Inviter.UserId == parameter.Inviter;
  });
  Log::Information("made prediction on DeclineInviteToRoom");
  return predicted;
}

RefreshResultPtr AsyncPredictionHandler::JoinRoom(const RefreshResult& result, int64_t invoker,
                                                  const JoinRoomParameter& parameter) {
  const auto predicted = result.Copy();
  const RoomPtr room = ApplyCommands(*predicted, parameter.RoomId, invoker, parameter.InvokedCommands);
  if (!room) return predicted;
  std::erase_if(predicted->ReceivedInvites, [&](const ReceivedInvite& invite) { return invite.Room == room; });
  predicted->PutRoomLast(room);
  Log::Information("made prediction on JoinRoom");
  return predicted;
}

RefreshResultPtr AsyncPredictionHandler::LeaveRoom(const RefreshResult& result, const LeaveRoomParameter& parameter) {
  const auto predicted = result.Copy();
  if (predicted->RemoveRoom(parameter.RoomId)) Log::Information("made prediction on LeaveRoom");
  return predicted;
}

}  // namespace vexmo::multiplayer
