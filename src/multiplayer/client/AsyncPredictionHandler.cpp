/*
 * Plays the outcome of the player's own operations on a RefreshResult before the server has
 * answered. Operations with commands to foresee run them through the game's prediction engine on a
 * copy of the room, which then takes the old one's place; seats and invitations are adjusted after
 * that, on the new room. Declining and leaving edit just the lists.
 */
#include "multiplayer/client/AsyncPredictionHandler.h"

#include "engine/core/Log.h"
#include "multiplayer/engine/PredictionMultiplayerEngine.h"

namespace vexmo::multiplayer {

namespace {

// A copy with the commands applied stands where the room stood; none when it stood nowhere.
std::shared_ptr<MutableRoom> ApplyCommands(RefreshResult& result, const std::string& roomId, int64_t invoker,
                                           const CommandBatch& commands) {
  const RoomPtr source = result.FindRoom(roomId);
  if (!source) return nullptr;
  const auto room = std::make_shared<MutableRoom>(*source);
  const auto engine = PredictionMultiplayerEngine::CreateEngine(room->GameType);
  engine->InitEngine(*room);
  for (const auto& command : commands) engine->InvokeCommand({command.EngineCommandRequest, invoker});
  // The copy goes in after the last command has run, so an engine that throws leaves the result
  // with its old room.
  result.ReplaceRoom(room);
  return room;
}

// The server lists invitees among the former players.
void TakeSeat(MutableRoom& room, int64_t userId) {
  const auto listed = std::ranges::find(room.ParticipantHistory, userId, &RoomParticipant::UserId);
  if (listed == room.ParticipantHistory.end()) return;
  // `listed` points into the history, so the entry must be copied to the participants before it is
  // erased.
  room.Participants.push_back(*listed);
  room.ParticipantHistory.erase(listed);
}

}  // namespace

void AsyncPredictionHandler::InvokeEngineCommands(RefreshResult& result, int64_t invoker,
                                                  const InvokeEngineCommandsParameter& parameter) {
  if (ApplyCommands(result, parameter.RoomId, invoker, parameter.InvokedCommands))
    Log::Information("made prediction on InvokeEngineCommands");
}

void AsyncPredictionHandler::InviteToRoom(RefreshResult& result, int64_t invoker,
                                          const InviteToRoomParameter& parameter) {
  const RoomPtr room = ApplyCommands(result, parameter.RoomId, invoker, parameter.InvokedCommands);
  if (!room) return;
  for (const Invitee& each : parameter.Invitees) {
    const auto* invitee = std::get_if<RoomParticipant>(&each);
    // Reads `invitee` unchecked, so it may run only after the null test below. Comparing rooms by
    // pointer counts on ReplaceRoom having put the new room into the invitations as well.
    const auto isTheirs = [&](const SentInvite& sent) {
      return sent.Room == room && sent.Invitee.UserId == invitee->UserId;
    };
    // An invitee of another kind than RoomParticipant isn't shown. One who is already invited
    // isn't added again: user 7 given twice makes one entry.
    if (invitee && std::ranges::none_of(result.SentInvites, isTheirs)) result.SentInvites.push_back({room, *invitee});
  }
  Log::Information("made prediction on InviteToRoom");
}

void AsyncPredictionHandler::DeclineInviteToRoom(RefreshResult& result, const DeclineInviteToRoomParameter& parameter) {
  // Both ids have to match, so an invitation to the same room from somebody else stays.
  std::erase_if(result.ReceivedInvites, [&](const ReceivedInvite& invite) {
    return invite.Room->Id == parameter.RoomId && invite.Inviter.UserId == parameter.Inviter;
  });
  Log::Information("made prediction on DeclineInviteToRoom");
}

void AsyncPredictionHandler::JoinRoom(RefreshResult& result, int64_t invoker, const JoinRoomParameter& parameter) {
  const auto room = ApplyCommands(result, parameter.RoomId, invoker, parameter.InvokedCommands);
  if (!room) return;
  // The seat is taken after the commands have run, so the engine was set up with the player still
  // outside the participants.
  TakeSeat(*room, invoker);
  std::erase_if(result.ReceivedInvites, [&](const ReceivedInvite& invite) { return invite.Room == room; });
  result.PutRoomLast(room);
  Log::Information("made prediction on JoinRoom");
}

void AsyncPredictionHandler::LeaveRoom(RefreshResult& result, const LeaveRoomParameter& parameter) {
  std::erase_if(result.SentInvites, [&](const SentInvite& invite) { return invite.Room->Id == parameter.RoomId; });
  if (result.RemoveRoom(parameter.RoomId)) Log::Information("made prediction on LeaveRoom");
}

}  // namespace vexmo::multiplayer
