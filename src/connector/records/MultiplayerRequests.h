/*
 * Holds the requests for matchmaking and for acting on rooms, with their answers. A request names
 * its answer type in the template argument of its base, its endpoint and sending options in
 * Attribute, and its body in Fields(). All that have an Attribute go to the queue "multiplayer".
 * The matchmaking requests answer with matches and rooms, the refresh with every room of the
 * player, and the others with the one room they concern.
 */
#pragma once

#include "connector/records/Multiplayer.h"

namespace vexmo::connector {

// The answer to creating, joining, leaving, inviting, declining and invoking commands. The pointer
// is null when the answer has no room, so test it before use.
struct MultiplayerRoomResponse : Response {
  std::shared_ptr<MultiplayerRoom> room;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("room", &MultiplayerRoomResponse::room)); }
};

struct Match {
  std::string id;
  std::string status;
  std::string matchmakerName;

  static constexpr auto Fields() {
    return FieldTable(Field("id", &Match::id), Field("status", &Match::status),
                      Field("matchmakerName", &Match::matchmakerName));
  }
};

struct MatchmakingResponse : Response {  // its status is the search's own
  // Either id may be absent, independently of the other and of the two lists below.
  OptionalText roomId;
  OptionalText matchId;
  SingleOrArray<Match> updatedMatches;
  // These rooms come in a plain Response, which has no ExtraCache of its own here, unlike the
  // rooms of MultiplayerRefreshResponse.
  SingleOrArray<std::shared_ptr<MultiplayerRoom>> updatedRooms;

  static constexpr auto Fields() {
    using R = MatchmakingResponse;
    return ExtendFields<Response>(Field("roomId", &R::roomId), Field("matchId", &R::matchId),
                                  Field("updatedMatches", &R::updatedMatches), Field("updatedRooms", &R::updatedRooms));
  }
};

struct MatchmakerParameters {
  // Unset and empty are different values for both members: leave them unset when there is nothing
  // to pass on.
  std::optional<std::vector<KeyValue>> clientParameters;
  std::optional<std::vector<EngineCommand>> commands;  // run once the room is there

  static constexpr auto Fields() {
    return FieldTable(Field("clientParameters", &MatchmakerParameters::clientParameters),
                      Field("commands", &MatchmakerParameters::commands));
  }
};

// The body shared by starting and peeking. It has no Attribute, so it is the derived requests that
// say where it goes.
struct MatchmakingRequest : Request<MatchmakingResponse> {
  std::string matchmakerTemplateName;
  std::optional<MatchmakerParameters> matchmakerParameters;

  static constexpr auto Fields() {
    // Request is the base's own name seen from inside the struct, here
    // Request<MatchmakingResponse>, so the answer type need not be repeated. Both derived requests
    // inherit this table, and a field added here reaches both.
    return ExtendFields<Request>(Field("matchmakerTemplateName", &MatchmakingRequest::matchmakerTemplateName),
                                 Field("matchmakerParameters", &MatchmakingRequest::matchmakerParameters));
  }
};

struct RequestStartMatchmaking : MatchmakingRequest {
  // Designated initializers must keep the order in which APIAttribute declares its members, so a
  // new option can't be put just anywhere in the list.
  static constexpr APIAttribute Attribute{
      .uri = "multiplayer/startMatchmaking", .persisted = true, .queueId = "multiplayer", .allowDuplicate = false};
};

// Differs from RequestStartMatchmaking in its type and uri only.
struct RequestPeekMatchmaking : MatchmakingRequest {
  static constexpr APIAttribute Attribute{
      .uri = "multiplayer/peekMatchmaking", .persisted = true, .queueId = "multiplayer", .allowDuplicate = false};
};

struct RequestMultiplayerRefresh : CacheableRequest<MultiplayerRefreshResponse> {
  // One entry for each room the client holds. What is listed here is what the answer may shorten
  // to an id, so list only rooms that are really in the cache.
  std::vector<RoomCacheEntryMultiplayerRequest> roomCacheEntries;

  // The one request in this header that doesn't set persisted.
  static constexpr APIAttribute Attribute{
      .uri = "multiplayer/refresh", .queueId = "multiplayer", .allowDuplicate = false};
  static constexpr auto Fields() {
    return ExtendFields<CacheableRequest>(Field("roomCacheEntries", &RequestMultiplayerRefresh::roomCacheEntries));
  }
};

struct RequestMultiplayerInvokeEngineCommands : Request<MultiplayerRoomResponse> {
  std::string roomId;
  // Not optional, unlike in the requests below, because the commands are the content of this
  // request.
  std::vector<EngineCommand> commands;
  // At most one entry, for the room named in roomId, where a refresh sends a list of them.
  std::optional<RoomCacheEntryMultiplayerRequest> roomCacheEntry;

  // Leaves allowDuplicate at its default, while the other requests here set it to false.
  static constexpr APIAttribute Attribute{
      .uri = "multiplayer/invokeEngineCommands", .persisted = true, .queueId = "multiplayer"};
  static constexpr auto Fields() {
    using R = RequestMultiplayerInvokeEngineCommands;
    return ExtendFields<Request>(Field("roomId", &R::roomId), Field("commands", &R::commands),
                                 Field("roomCacheEntry", &R::roomCacheEntry));
  }
};

// Like MatchmakerParameters without the commands, which a room's creation carries beside it
// instead.
struct InitEngineParameters {
  std::optional<std::vector<KeyValue>> clientParameters;

  static constexpr auto Fields() {
    return FieldTable(Field("clientParameters", &InitEngineParameters::clientParameters));
  }
};

struct RequestMultiplayerCreateRoom : Request<MultiplayerRoomResponse> {
  std::string roomTemplateName;
  // Optional here, since a room can be created without inviting anyone;
  // RequestMultiplayerInviteToRoom has a plain list.
  std::optional<std::vector<int64_t>> invitees;
  std::optional<InitEngineParameters> initEngineParameters;
  std::optional<std::vector<EngineCommand>> commands;
  bool matchAlreadyInvited = false;

  static constexpr APIAttribute Attribute{
      .uri = "multiplayer/createRoom", .persisted = true, .queueId = "multiplayer", .allowDuplicate = false};
  static constexpr auto Fields() {
    using R = RequestMultiplayerCreateRoom;
    return ExtendFields<Request>(Field("roomTemplateName", &R::roomTemplateName), Field("invitees", &R::invitees),
                                 Field("initEngineParameters", &R::initEngineParameters),
                                 Field("commands", &R::commands),
                                 Field("matchAlreadyInvited", &R::matchAlreadyInvited));
  }
};

// Adds players to a room that already exists, so it takes a roomId where creation takes a template
// name.
struct RequestMultiplayerInviteToRoom : Request<MultiplayerRoomResponse> {
  std::string roomId;
  std::vector<int64_t> invitees;
  std::optional<std::vector<EngineCommand>> commands;

  static constexpr APIAttribute Attribute{
      .uri = "multiplayer/inviteToRoom", .persisted = true, .queueId = "multiplayer", .allowDuplicate = false};
  static constexpr auto Fields() {
    using R = RequestMultiplayerInviteToRoom;
    return ExtendFields<Request>(Field("roomId", &R::roomId), Field("invitees", &R::invitees),
                                 Field("commands", &R::commands));
  }
};

struct RequestMultiplayerDeclineRoomInvite : Request<MultiplayerRoomResponse> {
  std::string roomId;
  // Has to be set together with roomId: the 0 is only a starting value and is sent as it stands if
  // forgotten.
  int64_t inviterUserId = 0;
  std::optional<std::vector<EngineCommand>> commands;

  static constexpr APIAttribute Attribute{
      .uri = "multiplayer/declineRoomInvite", .persisted = true, .queueId = "multiplayer", .allowDuplicate = false};
  static constexpr auto Fields() {
    using R = RequestMultiplayerDeclineRoomInvite;
    return ExtendFields<Request>(Field("roomId", &R::roomId), Field("inviterUserId", &R::inviterUserId),
                                 Field("commands", &R::commands));
  }
};

struct RequestMultiplayerJoinRoom : Request<MultiplayerRoomResponse> {
  std::string roomId;
  // Can carry commands along with the joining, which saves a separate
  // RequestMultiplayerInvokeEngineCommands.
  std::optional<std::vector<EngineCommand>> commands;

  static constexpr APIAttribute Attribute{
      .uri = "multiplayer/joinRoom", .persisted = true, .queueId = "multiplayer", .allowDuplicate = false};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("roomId", &RequestMultiplayerJoinRoom::roomId),
                                 Field("commands", &RequestMultiplayerJoinRoom::commands));
  }
};

// The same body as for joining. The two differ in type and uri, so a field that both need must be
// added twice.
struct RequestMultiplayerLeaveRoom : Request<MultiplayerRoomResponse> {
  std::string roomId;
  std::optional<std::vector<EngineCommand>> commands;

  static constexpr APIAttribute Attribute{
      .uri = "multiplayer/leaveRoom", .persisted = true, .queueId = "multiplayer", .allowDuplicate = false};
  static constexpr auto Fields() {
    return ExtendFields<Request>(Field("roomId", &RequestMultiplayerLeaveRoom::roomId),
                                 Field("commands", &RequestMultiplayerLeaveRoom::commands));
  }
};

}  // namespace vexmo::connector
