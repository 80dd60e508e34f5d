/*
 * Stores a refresh answer as short stubs in place of whole rooms. Serialize writes one stub for
 * each room, whether it stands alone or in an invite. Deserialize reads the stubs back as rooms,
 * marks them as known and hands them to ExtraCache along with the cache. Register ties both to the
 * cache, which it captures by reference, so the cache must outlive its own serializers.
 */
#include "multiplayer/client/MultiplayerRefreshResponseCacheSerializer.h"

namespace vexmo::multiplayer {

using namespace connector;

namespace {

// The id doubles as cache key, since RoomCache looks up a room's own entry by id too.
Json StubOf(const MultiplayerRoom& room) {
  return {{"id", room.id}, {"cacheKey", room.id}, {"cacheTimestamp", ToJson(room.cacheTimestamp)}};
}

}  // namespace

void MultiplayerRefreshResponseCacheSerializer::Register(CorvelCache& cache) {
  cache.RegisterCacheSerializerV2<MultiplayerRefreshResponse, Json>(
      [](const MultiplayerRefreshResponse& answer) { return std::make_shared<Json>(Serialize(answer)); },
      [&cache](const std::shared_ptr<Json>& stubs) {
        // A null pointer is read as JSON null.
        return std::make_shared<MultiplayerRefreshResponse>(Deserialize(stubs ? *stubs : Json(), cache));
      });
}

Json MultiplayerRefreshResponseCacheSerializer::Serialize(const MultiplayerRefreshResponse& answer) {
  // These start as null and become arrays at the first push_back, so an empty list is stored as
  // null, not as [].
  Json rooms, received, sent;
  for (const auto& room : answer.rooms.Items()) rooms.push_back(StubOf(*room));
  for (const auto& invite : answer.receivedInvites.Items())
    received.push_back({{"room", StubOf(*invite.room)}, {"inviter", ToJson(invite.inviter)}});
  for (const auto& invite : answer.sentInvites.Items())
    sent.push_back({{"room", StubOf(*invite.room)}, {"invitee", ToJson(invite.invitee)}});
  return {{"rooms", std::move(rooms)}, {"receivedInvites", std::move(received)}, {"sentInvites", std::move(sent)}};
}

bool MultiplayerRefreshResponseCacheSerializer::ListTheSame(const MultiplayerRefreshResponse& a,
                                                            const MultiplayerRefreshResponse& b) {
  // Compares the ids behind the pointers, as two answers hold different objects for the same room.
  const auto sameRoom = [](const auto& x, const auto& y) { return x->id == y->id; };
  const auto sameReceived = [&](const MultiplayerReceivedInvite& x, const MultiplayerReceivedInvite& y) {
    return sameRoom(x.room, y.room) && ToJson(x.inviter) == ToJson(y.inviter);
  };
  const auto sameSent = [&](const MultiplayerSentInvite& x, const MultiplayerSentInvite& y) {
    return sameRoom(x.room, y.room) && ToJson(x.invitee) == ToJson(y.invitee);
  };
  // Order and length count: rooms a, b against b, a are not the same.
  return std::ranges::equal(a.rooms.Items(), b.rooms.Items(), sameRoom) &&
         std::ranges::equal(a.receivedInvites.Items(), b.receivedInvites.Items(), sameReceived) &&
         std::ranges::equal(a.sentInvites.Items(), b.sentInvites.Items(), sameSent);
}

MultiplayerRefreshResponse MultiplayerRefreshResponseCacheSerializer::Deserialize(const Json& stubs,
                                                                                  CorvelCache& cache) {
  MultiplayerRefreshResponse answer;
  Guarded("stored rooms", [&] {
    // Read into a local first, so that a throw halfway leaves the answer empty and not half
    // filled.
    MultiplayerRefreshResponse read;
    FromJson(stubs, read);
    for (const auto& stub : read.GetAllRooms())
      if (stub) stub->status = "CACHE_OK";  // as the server names a room that the client has
    read.ExtraCache(cache);
    answer = std::move(read);
  });
  return answer;
}

}  // namespace vexmo::multiplayer
