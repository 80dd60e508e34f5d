/*
 * Checks how the cache exchanges server answers for stored entries. An answer with content is
 * stored and handed back, while one marked CACHE_OK is replaced by the entry with the same id, or
 * by null if there is none. Each cache writes through a FilePersistence over one folder, so a
 * second cache on a new store stands for a restart.
 */
#include <gmock/gmock.h>

#include "connector/CorvelCache.h"
#include "connector/FilePersistence.h"
#include "connector/records/Multiplayer.h"
#include "engine/data/Folders.h"

namespace vexmo::connector {
namespace {

std::shared_ptr<FilePersistence> OpenStore() {
  return std::make_shared<FilePersistence>(Folders::Cache() / "vantor-cache");
}
std::shared_ptr<MultiplayerRoom> RoomOf(const std::string& json) {
  return std::make_shared<MultiplayerRoom>(FromText<MultiplayerRoom>(json));
}

TEST(CorvelCacheTest, AnswersFromTheStoredEntryWhereTheServerSaysSo) {
  CorvelCache cache(OpenStore());
  const auto room = RoomOf(R"({"id":"r1","gameId":"g","cacheKey":"k"})");
  EXPECT_EQ(cache.DoCache(room), room);
  const auto unchanged = RoomOf(R"({"id":"r1","status":"CACHE_OK"})");
  // The same pointer comes back, not an equal copy. The cache opened below reads from the file
  // instead, so there a field is compared.
  EXPECT_EQ(cache.DoCache(unchanged), room);
  EXPECT_EQ(CorvelCache(OpenStore()).DoCache(unchanged)->gameId, "g");  // after a restart

  const auto broken = RoomOf(R"({"id":"r1","status":"ERROR"})");
  // An answer with an error passes through untouched and doesn't overwrite the good entry, as the
  // next two checks show.
  EXPECT_EQ(cache.DoCache(broken), broken);
  EXPECT_EQ(cache.GetCacheEntry<MultiplayerRoom>("r1"), room);
  // The key is made of a prefix, the class and the id.
  EXPECT_EQ(OpenStore()->Keys(), std::vector<std::string>{"cache_MultiplayerRoom_r1"});
  cache.Clear();
  EXPECT_EQ(cache.DoCache(unchanged), nullptr);
}

TEST(CorvelCacheTest, ARefreshTakesUnchangedRoomsFromTheCacheAndDropsLostOnes) {
  CorvelCache cache(OpenStore());
  // The id holds path characters and must still work as the name of an entry.
  cache.DoCache(RoomOf(R"({"id":"../r1","gameId":"old"})"));
  // Of three rooms two remain: r1 is filled in from its entry, r2 is new and gets stored, r3
  // claims to be unchanged but has no entry and is dropped. The invite goes too, because its room
  // r4 has none either. It also comes as a single object where a list is expected.
  const auto refresh = cache.DoCache(std::make_shared<MultiplayerRefreshResponse>(FromText<MultiplayerRefreshResponse>(
      R"({"rooms":[{"id":"../r1","status":"CACHE_OK"},{"id":"r2","gameId":"new"},{"id":"r3","status":"CACHE_OK"}],)"
      R"("receivedInvites":{"room":{"id":"r4","status":"CACHE_OK"}}})")));
  ASSERT_EQ(refresh->rooms->size(), 2);
  EXPECT_EQ(refresh->rooms->at(0)->gameId, "old");
  EXPECT_EQ(refresh->rooms->at(1), cache.GetCacheEntry<MultiplayerRoom>("r2"));
  EXPECT_TRUE(refresh->receivedInvites->empty());
}

TEST(CorvelCacheTest, AClassMayBeStoredInAnotherForm) {
  CorvelCache cache(OpenStore());
  cache.RegisterCacheSerializerV2<MultiplayerRoom, std::string>(
      [](const MultiplayerRoom& room) { return std::make_shared<std::string>(room.gameId); },
      [](const std::shared_ptr<std::string>& stored) {
        // Called with null when nothing is stored, so it has to pass the null on.
        return stored ? RoomOf(R"({"gameId":")" + *stored + "\"}") : nullptr;
      });
  cache.PutCacheEntry(RoomOf(R"({"id":"r1","gameId":"g"})"));
  EXPECT_EQ(cache.GetCacheEntry<MultiplayerRoom>("r1")->gameId, "g");
  EXPECT_EQ(cache.GetCacheEntry<MultiplayerRoom>("r2"), nullptr);
}

TEST(CorvelCacheTest, LooseMembersGoBeforeAnotherFormAndAreReadOnlyWhenStored) {
  // Both forms are registered for one class. The second keeps nothing of the room and reads back
  // an empty one, so a gameId of "g" proves that the first was used.
  const auto open = [] {
    CorvelCache cache(OpenStore());
    cache.RegisterCacheSerializer<MultiplayerRoom>(
        [](const MultiplayerRoom& room) {
          return Json{{"game", room.gameId}};
        },
        [](const Json& stored) {
          return RoomOf(JsonText({{"gameId", stored.at("game")}}));
        });
    cache.RegisterCacheSerializerV2<MultiplayerRoom, int>([](const auto&) { return std::make_shared<int>(); },
                                                          [](const auto&) { return RoomOf("{}"); });
    return cache;
  };
  open().PutCacheEntry(RoomOf(R"({"id":"r1","gameId":"g"})"));
  EXPECT_EQ(open().GetCacheEntry<MultiplayerRoom>("r1")->gameId, "g");
  // The second reader would return a room even for null, so null here means that no reader was
  // asked about a missing entry.
  EXPECT_EQ(open().GetCacheEntry<MultiplayerRoom>("r2"), nullptr);
}

}  // namespace
}  // namespace vexmo::connector
