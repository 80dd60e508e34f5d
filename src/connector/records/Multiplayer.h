/*
 * Describes multiplayer rooms, the invites to them, the refresh that brings them all, and the
 * entries by which the client tells which rooms it already has. Each struct lists its members with
 * their wire names in Fields(). On a refresh, ExtraCache first trades the received rooms for those
 * of the cache, and GetAllRooms then collects them from the rooms and both kinds of invite.
 */
#pragma once

#include "connector/Cacheable.h"

namespace vexmo::connector {

// Used only by reference here, so the declaration is enough and the header needs no include for
// it.
class CorvelCache;

// What a player does in a room.
struct EngineCommand {
  OptionalText genericPayload;  // named values as a JSON object
  OptionalText payload;         // bytes in base64
  std::string command;

  static constexpr auto Fields() {
    // The wire names differ from the members: genericPayload goes as dictionaryPayload and payload
    // as bytePayload. Renaming a member is harmless, changing the quoted name alters the format.
    return FieldTable(Field("dictionaryPayload", &EngineCommand::genericPayload),
                      Field("bytePayload", &EngineCommand::payload), Field("command", &EngineCommand::command));
  }
};

struct MultiplayerRoomParticipant {
  int64_t userId = 0;
  OptionalText username;
  OptionalText usernameForTag;
  OptionalText usernameDigitTag;
  int avatarId = 0;
  OptionalText avatarUrl;
  OptionalText publicReadState;
  OptionalText publicWriteState;
  // Copies of a participant share one list and stay equal. Two lists built apart compare as
  // different even with the same contents, because the pointers are compared.
  std::shared_ptr<const std::vector<KeyValue>> metadata;
  int64_t timestamp = 0;

  // Two with metadata are equal only when they share it. When they last changed makes no difference.
  friend bool operator==(const MultiplayerRoomParticipant& a, const MultiplayerRoomParticipant& b);
  std::string ToString() const;

  static constexpr auto Fields() {
    using R = MultiplayerRoomParticipant;
    return FieldTable(Field("userId", &R::userId), Field("username", &R::username),
                      Field("usernameForTag", &R::usernameForTag), Field("usernameDigitTag", &R::usernameDigitTag),
                      Field("avatarId", &R::avatarId), Field("avatarUrl", &R::avatarUrl),
                      Field("publicReadState", &R::publicReadState), Field("publicWriteState", &R::publicWriteState),
                      Field("metadata", &R::metadata), Field("timestamp", &R::timestamp));
  }
};

struct MultiplayerGameState {
  OptionalText json;
  // Nothing here computes it or checks it against json, so whoever changes json has to keep the
  // two in step.
  std::string md5Hex;

  std::string ToString() const;

  static constexpr auto Fields() {
    return FieldTable(Field("json", &MultiplayerGameState::json), Field("md5Hex", &MultiplayerGameState::md5Hex));
  }
};

// One room with its participants and game state. It is held by shared_ptr in the invites and
// responses, so a change to it is seen by every holder of the same pointer.
struct MultiplayerRoom : CachedResponse {
  std::string id;
  std::string type;
  std::string roomStatus;
  std::string visibility;
  int64_t lastUpdatedInUtc = 0;
  int64_t createdInUtc = 0;
  // An absent list is not the same as an empty one: ToString prints NULL for the first and 0 for
  // the second.
  SingleOrArray<MultiplayerRoomParticipant> participants;
  SingleOrArray<MultiplayerRoomParticipant> participantHistory;
  std::string gameId;
  std::string gameType;
  std::optional<MultiplayerGameState> gameState;
  int64_t gameStateUpdatedTimestamp = 0;
  int64_t latestCommandInvocationTimestamp = 0;
  std::optional<int64_t> chatThreadId;

  // The id alone identifies a room, which is why a room that arrives with nothing but its id can
  // still be matched with the stored one.
  std::string CacheIdentifier() const { return id; }
  std::string ToString() const;

  static constexpr auto Fields() {
    using R = MultiplayerRoom;
    // Extends the fields of CachedResponse. With a plain FieldTable those of the base would be
    // missing from the table.
    return ExtendFields<CachedResponse>(
        Field("id", &R::id), Field("type", &R::type), Field("roomStatus", &R::roomStatus),
        Field("visibility", &R::visibility), Field("lastUpdatedInUtc", &R::lastUpdatedInUtc),
        Field("createdInUtc", &R::createdInUtc), Field("participants", &R::participants),
        Field("participantHistory", &R::participantHistory), Field("gameId", &R::gameId),
        Field("gameType", &R::gameType), Field("gameState", &R::gameState),
        Field("gameStateUpdatedTimestamp", &R::gameStateUpdatedTimestamp),
        Field("latestCommandInvocationTimestamp", &R::latestCommandInvocationTimestamp),
        Field("chatThreadId", &R::chatThreadId));
  }
};

struct MultiplayerReceivedInvite {
  // Can be null until ExtraCache has run, which removes invites that have no room.
  std::shared_ptr<MultiplayerRoom> room;
  std::optional<MultiplayerRoomParticipant> inviter;

  std::string ToString() const;

  static constexpr auto Fields() {
    return FieldTable(Field("room", &MultiplayerReceivedInvite::room),
                      Field("inviter", &MultiplayerReceivedInvite::inviter));
  }
};

// The same shape as a received invite, except that the person is the one invited and the wire name
// is invitee.
struct MultiplayerSentInvite {
  std::shared_ptr<MultiplayerRoom> room;
  std::optional<MultiplayerRoomParticipant> invitee;

  std::string ToString() const;

  static constexpr auto Fields() {
    return FieldTable(Field("room", &MultiplayerSentInvite::room), Field("invitee", &MultiplayerSentInvite::invitee));
  }
};

// All rooms of the player. Those that the client has come as "CACHE_OK" with their id alone.
struct MultiplayerRefreshResponse : CachedResponse {
  // Held as pointers so that ExtraCache can put the cached room in the place of the received one.
  SingleOrArray<std::shared_ptr<MultiplayerRoom>> rooms;
  SingleOrArray<MultiplayerReceivedInvite> receivedInvites;
  SingleOrArray<MultiplayerSentInvite> sentInvites;

  // A constant, so all refresh responses share one identity, whatever rooms they hold.
  std::string CacheIdentifier() const { return "MultiplayerRefreshResponse"; }
  void ExtraCache(CorvelCache& cache);
  // The vector is new but the rooms in it are shared with this response.
  std::vector<std::shared_ptr<MultiplayerRoom>> GetAllRooms() const;

  static constexpr auto Fields() {
    using R = MultiplayerRefreshResponse;
    return ExtendFields<CachedResponse>(Field("rooms", &R::rooms), Field("receivedInvites", &R::receivedInvites),
                                        Field("sentInvites", &R::sentInvites));
  }
};

// Says how new one participant's data is, as one element of cachedParticipants below.
struct UserIdTimeStampPair {
  int64_t userId = 0;
  int64_t timestamp = 0;

  std::string ToString() const;

  static constexpr auto Fields() {
    return FieldTable(Field("userId", &UserIdTimeStampPair::userId),
                      Field("timestamp", &UserIdTimeStampPair::timestamp));
  }
};

// Both members have the names and types of those in MultiplayerRoom, and stay 0 until they are
// filled in.
struct GameDataCacheTimestamps {
  int64_t gameStateUpdatedTimestamp = 0;
  int64_t latestCommandInvocationTimestamp = 0;

  static constexpr auto Fields() {
    using R = GameDataCacheTimestamps;
    return FieldTable(Field("gameStateUpdatedTimestamp", &R::gameStateUpdatedTimestamp),
                      Field("latestCommandInvocationTimestamp", &R::latestCommandInvocationTimestamp));
  }
};

// A room that the client has, and how new each part of it is.
struct RoomCacheEntryMultiplayerRequest : CachedResponse {
  std::string roomId;
  std::vector<UserIdTimeStampPair> cachedParticipants;
  GameDataCacheTimestamps gameDataCacheTimestamps;

  // Gives the same identifier as the MultiplayerRoom whose id is in roomId, so the entry and the
  // room it describes go by one key.
  std::string CacheIdentifier() const { return roomId; }

  static constexpr auto Fields() {
    using R = RoomCacheEntryMultiplayerRequest;
    return ExtendFields<CachedResponse>(Field("roomId", &R::roomId),
                                        Field("cachedParticipants", &R::cachedParticipants),
                                        Field("gameDataCacheTimestamps", &R::gameDataCacheTimestamps));
  }
};

}  // namespace vexmo::connector
