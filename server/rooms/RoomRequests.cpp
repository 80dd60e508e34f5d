/*
 * Answers the client's requests about rooms and matches. Most handlers check the sizes and forms
 * of what was sent, pass it to the shared Lobby, and turn the room that comes back into a record
 * through RoomRecords. The refresh goes past the Lobby: it reads the caller's seats from the
 * database and sorts their rooms into those they play in, invitations they have received and
 * invitations they have sent.
 */
#include "connector/records/MultiplayerRequests.h"
#include "engine/core/Encoding.h"
#include "server/core/Limits.h"
#include "server/rooms/Lobby.h"
#include "server/rooms/RoomRecords.h"

namespace vexmo::server {
namespace {

using namespace connector;

constexpr size_t MostCommands = 16, MostParameters = 32, MostInvitees = 8;
constexpr size_t LongestParameter = 512, LargestPayload = 32 * 1024;
constexpr int DeepestPayload = 16;

// Whatever passes here is sent on to other players.
Commands Read(const std::optional<std::vector<EngineCommand>>& sent) {
  // A request without commands is a valid one and gives an empty list.
  Commands commands;
  if (!sent) return commands;
  RequireAtMost(sent->size(), MostCommands, "commands");
  for (const EngineCommand& each : *sent) {
    RequireWord(each.command, "a command's name");
    // Both payloads count together, and the base64 one at its length as sent: 20 KiB and 13 KiB
    // make 33 and are too many, though either alone would pass.
    RequireAtMost(each.genericPayload.value_or("").size() + each.payload.value_or("").size(), LargestPayload,
                  "bytes of a command");
    Invocation& command = commands.emplace_back(Invocation{each.command});
    // Decoded and encoded again, so that other players get base64 as this server writes it and not
    // the sender's own text.
    if (each.payload) command.bytes = ToBase64(FromBase64(*each.payload));
    command.payload = ParseJson(each.genericPayload.value_or(""), each.command, DeepestPayload);
    // A null passes as well as an object; arrays, texts and numbers don't.
    Require(command.payload.is_null() || command.payload.is_object(), "a command's payload is a JSON object");
  }
  return commands;
}

Parameters Read(const std::optional<std::vector<KeyValue>>& sent) {
  Parameters parameters;
  if (!sent) return parameters;
  RequireAtMost(sent->size(), MostParameters, "parameters");
  for (const auto& [name, value] : *sent) {
    RequireWord(name, "a parameter's name");
    RequireAtMost(value.value_or("").size(), LongestParameter, name);
    // A parameter without a value is kept as an empty text. Of two with the same name the later
    // one wins, though both count towards the limit.
    parameters[name] = value.value_or("");
  }
  return parameters;
}

// Without a copy the answer holds the whole state; with one that fits the room, only what is newer
// than it.
MultiplayerRoomResponse Tell(Call& call, const Room& room, const RoomRecords::Copy* copy = nullptr) {
  MultiplayerRoomResponse answer;
  answer.room = RoomRecords(call).ForAnswer(room, copy);
  return answer;
}

MatchmakingResponse TellMatch(Call& call, const std::optional<Room>& room) {
  MatchmakingResponse answer;
  answer.status = "done";
  // Both lists are there even when no room was found, in which case they are empty and the answer
  // has no room id.
  answer.updatedMatches.emplace();
  answer.updatedRooms.emplace();
  if (!room) return answer;
  answer.roomId = room->Id();
  // Room and match share a number: room 12 is "r12" and its match "m12".
  answer.matchId = fmt::format("m{}", room->number);
  answer.updatedRooms->push_back(RoomRecords(call).ForAnswer(*room));
  return answer;
}

// The client deletes whatever isn't named here.
MultiplayerRefreshResponse Refresh(const RequestMultiplayerRefresh& request, Call& call) {
  std::map<std::string, const RoomRecords::Copy*> copies;
  // The pointers lead into the request, which outlives the map. Of two entries for one room the
  // first counts.
  for (const auto& entry : request.roomCacheEntries) copies.emplace(entry.roomId, &entry);

  // One object for all the rooms, since it remembers participants: somebody who sits in five of
  // them is looked up once.
  RoomRecords records(call);
  MultiplayerRefreshResponse answer;
  answer.rooms.emplace();
  answer.receivedInvites.emplace();
  answer.sentInvites.emplace();
  // "and" binds before "or" in the brackets: a seated player gets the room even when it is
  // finished, an invitee only until then, and one who is gone doesn't get it.
  for (const auto& [number] : call.database.Rows<int64_t>(
           "select room from seats join rooms on id = room where user = ? and (role = ? or role = ? and status != ?) "
           "order by room",
           call.userId, Seat::Role::Seated, Seat::Role::Invited, RoomStatus::Finished)) {
    // Caught for each room by itself, so that one which can't be read doesn't cost the player the
    // others.
    try {
      const Room room = Room::Load(call, number);
      // A room that the client didn't name gets a null pointer here, and with it a full record.
      const auto record = records.ForRefresh(room, copies[room.Id()]);
      if (room.Has(call.userId, Seat::Role::Invited)) {
        answer.receivedInvites->push_back({record, records.Participant(room.SeatOf(call.userId)->inviter)});
        continue;
      }
      answer.rooms->push_back(record);
      // The room is listed once more for each invitee of the caller who hasn't answered, beside
      // its place among the rooms; both share one record.
      for (const Seat& seat : room.seats)
        if (seat.role == Seat::Role::Invited && seat.inviter == call.userId && room.status != RoomStatus::Finished)
          answer.sentInvites->push_back({record, records.Participant(seat.userId)});
    } catch (const std::exception& error) {
      std::fprintf(stderr, "vexmo-server: room %ld is left out: %s\n", number, error.what());
    }
  }
  return answer;
}

const Area roomRequests([](Handlers& handlers) {
  // The handlers keep this reference after the function has returned, so the Lobby must live as
  // long as they do.
  Lobby& lobby = handlers.Shared<Lobby>();

  handlers.Answer<RequestMultiplayerRefresh>(Refresh);
  handlers.Answer<RequestStartMatchmaking>([&lobby](const RequestStartMatchmaking& request, Call& call) {
    const auto sent = request.matchmakerParameters.value_or(MatchmakerParameters());
    return TellMatch(
        call, lobby.Match(call, request.matchmakerTemplateName, Read(sent.clientParameters), Read(sent.commands)));
  });
  handlers.Answer<RequestPeekMatchmaking>([&lobby](const RequestPeekMatchmaking& request, Call& call) {
    const auto sent = request.matchmakerParameters.value_or(MatchmakerParameters());
    // Peek() takes no commands, so any that were sent along are neither read nor checked.
    return TellMatch(call, lobby.Peek(call, request.matchmakerTemplateName, Read(sent.clientParameters)));
  });
  handlers.Answer<RequestMultiplayerCreateRoom>([&lobby](const RequestMultiplayerCreateRoom& request, Call& call) {
    const auto invitees = request.invitees.value_or(std::vector<int64_t>());
    RequireAtMost(invitees.size(), MostInvitees, "invitees");
    const Parameters parameters = Read(request.initEngineParameters.value_or(InitEngineParameters()).clientParameters);
    return Tell(call, lobby.Create(call, request.roomTemplateName, parameters, invitees, Read(request.commands)));
  });
  handlers.Answer<RequestMultiplayerInviteToRoom>([&lobby](const RequestMultiplayerInviteToRoom& request, Call& call) {
    RequireAtMost(request.invitees.size(), MostInvitees, "invitees");
    return Tell(call, lobby.Invite(call, request.roomId, request.invitees, Read(request.commands)));
  });
  handlers.Answer<RequestMultiplayerJoinRoom>([&lobby](const RequestMultiplayerJoinRoom& request, Call& call) {
    return Tell(call, lobby.Join(call, request.roomId, Read(request.commands)));
  });
  handlers.Answer<RequestMultiplayerDeclineRoomInvite>(
      [&lobby](const RequestMultiplayerDeclineRoomInvite& request, Call& call) {
        return Tell(call, lobby.Decline(call, request.roomId, Read(request.commands)));
      });
  handlers.Answer<RequestMultiplayerLeaveRoom>([&lobby](const RequestMultiplayerLeaveRoom& request, Call& call) {
    return Tell(call, lobby.Leave(call, request.roomId, Read(request.commands)));
  });
  handlers.Answer<RequestMultiplayerInvokeEngineCommands>(
      [&lobby](const RequestMultiplayerInvokeEngineCommands& request, Call& call) {
        // This request's commands are not optional, and are wrapped to go through the same checks
        // as the others.
        const Room room = lobby.Invoke(call, request.roomId, Read(std::optional(request.commands)));
        // Of the answers to a single request about a room, this one alone uses the client's copy,
        // so its state may hold just the changes.
        return Tell(call, room, request.roomCacheEntry ? &*request.roomCacheEntry : nullptr);
      });
});

}  // namespace
}  // namespace vexmo::server
