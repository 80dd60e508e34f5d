/*
 * Checks how pushed messages become notifications, and how the two request handlers turn these
 * into requests. Messages enter through one ClientPushHandler, which passes their paths to the
 * handlers registered for a matching prefix, and what the listeners hear is noted in order. The
 * request tests answer from a scripted list through a QueueExecutor, whose Update has to be called
 * once to send and once more to deliver the answer.
 */
#include <gmock/gmock.h>

#include "connector/CachedRequestObservableHandler.h"
#include "connector/FilePersistence.h"
#include "connector/RequestObservableHandler.h"
#include "connector/records/Chat.h"
#include "engine/core/Clock.h"
#include "engine/data/Folders.h"
#include "tests/support/ScriptedHttp.h"

namespace vexmo::connector {
namespace {

using testing::ElementsAre;

class ObservableHandlerTest : public testing::Test {
 protected:
  // The id travels beside the payload and not in it. An empty one means that the message has none.
  void Push(const std::string& path, const std::string& id = "") {
    _pushes.ProcessMessage("NOTIFY_OBSERVABLE", id, R"({"type":"NOTIFY_OBSERVABLE","observablePath":")" + path + "\"}");
  }
  Action<const ObservablePath&> Record() {
    return [this](const ObservablePath& path) { _heard.push_back(fmt::format("{}", fmt::join(path.Path, "/"))); };
  }

  ClientPushHandler _pushes;
  std::vector<std::string> _heard;
};

// Of the first five messages two are heard: the second has a known id, the invites lie outside
// both prefixes, and the last repeats a payload without an id. Broken JSON and another type are
// passed over without an exception.
TEST_F(ObservableHandlerTest, HearsWhatLiesBelowItsPrefixOnce) {
  ObservableHandler chats(_pushes, ChatThreadObservablePath());
  ObservableHandler rooms(_pushes, RoomObservablePath());
  chats.NotfiyListeners.Add(Record());
  rooms.NotfiyListeners.Add(Record());
  Push("chats/chatThread/17", "m1");
  Push("chats/chatThread/17", "m1");
  Push("multiplayer/invites");
  Push("multiplayer/room/r");
  Push("multiplayer/room/r");  // no id, the same payload
  _pushes.ProcessMessage("NOTIFY_OBSERVABLE", "m2", "{broken");
  _pushes.ProcessMessage("OTHER", "m3", "{}");
  EXPECT_THAT(_heard, ElementsAre("chats/chatThread/17", "multiplayer/room/r"));

  // A hundred newer ids push "m1" out of the memory, so its return counts as new and is the third
  // path heard. Nothing follows from a stopped or destroyed handler.
  for (int i = 0; i < 100; ++i) Push("other", std::to_string(i));
  Push("chats", "m1");  // forgotten by now
  chats.Stop();
  Push("chats", "m4");
  rooms.Destroy();
  Push("multiplayer/room/r", "m5");
  EXPECT_EQ(_heard.size(), 3);
}

TEST_F(ObservableHandlerTest, NotifiesByItselfWhenNothingComes) {
  ManualClock clock;
  Clock::Use(&clock);
  ObservableHandler rooms(_pushes, RoomObservablePath(), 30);
  rooms.NotfiyListeners.Add(Record());
  // Time moves in steps of one second. Clock::Advance has to come between the manual clock and
  // Update, so that Update sees the new time.
  const auto pass = [&](int seconds) {
    for (; seconds > 0; --seconds) clock.Advance(1), Clock::Advance(), rooms.Update();
  };
  pass(20);
  Push("multiplayer/room/r");
  // The push at second 20 starts the 30 seconds anew. At 50 they are just reached and nothing
  // happens; at 51 they are exceeded and the handler reports its own prefix.
  pass(30);
  EXPECT_EQ(_heard.size(), 1);
  pass(1);
  EXPECT_EQ(_heard.back(), "multiplayer/room");
  rooms.Pause();
  pass(60);
  EXPECT_EQ(_heard.size(), 2);
  // Time went on during the pause, so the overdue notification comes with the first update after
  // it.
  rooms.Unpause();
  pass(1);
  EXPECT_EQ(_heard.size(), 3);
}

TEST_F(ObservableHandlerTest, MayBeEndedByAListenerOrAfterThePushHandler) {
  auto rooms = std::make_unique<ObservableHandler>(_pushes, RoomObservablePath());
  // Destroys the handler in the middle of its own notification. The listener after it must still
  // be called, so the round can't depend on the handler being alive.
  rooms->NotfiyListeners.Add([&](const ObservablePath&) { rooms.reset(); });
  rooms->NotfiyListeners.Add(Record());
  rooms->Notify();
  EXPECT_THAT(_heard, ElementsAre("multiplayer/room"));

  auto pushes = std::make_unique<ClientPushHandler>();
  ObservableHandler late(*pushes, RoomObservablePath());
  // The push handler goes first here, and Destroy must cope with having nothing left to unregister
  // from.
  pushes.reset();
  late.Destroy();
}

TEST_F(ObservableHandlerTest, AFailedRequestIsHeardAndADroppedOneLeavesNothingBehind) {
  const auto http = std::make_shared<support::ScriptedHttp>();
  QueueExecutor queue("", "", nullptr, http);
  // A request counts as logged in with both a user and a session; without them it would wait.
  queue.UserId = 1;
  queue.Session = "s";
  RequestObservableHandler<RequestGetChatThread> chats(
      queue, _pushes, ChatThreadObservablePath(17),
      [](const ObservablePath&) { return std::optional(RequestGetChatThread()); },
      [&](const ObservablePath&, const std::shared_ptr<CacheableChatThread>& thread) {
        // Null stands for a failed request. The exception must not disturb the receivers or
        // requests that follow.
        _heard.push_back(thread ? "answer" : "none");
        throw std::runtime_error("of a receiver");
      });
  http->replies = {{.status = 404}, {}};
  // Three notifications share the first request, and its 404 gives "none" three times. The second
  // round brings "answer". The third ends as soon as its request is sent, so that one is still
  // open at the logout.
  for (const int pushes : {3, 1, 1}) {
    for (int i = 0; i < pushes; ++i) chats.Notify();  // however many, it is asked once
    for (int frame = 0; frame < 2 && http->sent.size() < 3; ++frame) queue.Update();
  }
  queue.Logout(true, true);  // the leak check sees what is left of the last
  EXPECT_EQ(http->sent.size(), 3);
  EXPECT_THAT(_heard, ElementsAre("none", "none", "none", "answer"));
}

TEST_F(ObservableHandlerTest, RequestsWhatChangedWithTheKeysOfTheStoredCopy) {
  const auto http = std::make_shared<support::ScriptedHttp>();
  const auto store = std::make_shared<FilePersistence>(Folders::Data() / "store");
  QueueExecutor queue("", "", store, http);
  queue.UserId = 1;
  queue.Session = "s";
  CorvelCache cache(store);
  Owner owner;
  // The three callbacks make the request for a path, receive the answer and find the stored copy.
  // The copy's cacheKey goes out with the request, so the server can say that nothing changed.
  CachedRequestObservableHandler<RequestGetChatThread> chats(
      queue, cache, _pushes, ChatThreadObservablePath(),
      {&owner, [](const ObservablePath&) -> std::optional<RequestGetChatThread> { return RequestGetChatThread(); }},
      {&owner,
       [&](const ObservablePath&, const std::shared_ptr<CacheableChatThread>& thread) {
         // The thread is used without a check for null: unlike in the plain handler, the 404 isn't
         // reported here. Nor is CACHE_OK, as the copy is still valid.
         _heard.push_back(thread->cacheKey.value_or(""));
       }},
      {&owner, [&](const ObservablePath&) { return cache.GetCacheEntry<CacheableChatThread>("chatThread_0"); }});

  http->replies = {{.json = R"({"cacheKey":"k1"})"}, {.json = R"({"status":"CACHE_OK"})"}, {.status = 404}};
  for (const char* id : {"a", "b", "c"}) {
    Push("chats/chatThread/0", id);
    queue.Update();
    queue.Update();
  }
  chats.Notify();  // its prefix alone is nothing to ask for
  queue.Update();
  EXPECT_THAT(_heard, ElementsAre("k1"));
  ASSERT_EQ(http->sent.size(), 3);
  // Nothing is stored before the first answer, so no key is sent. The second request carries the
  // key which that answer brought.
  EXPECT_TRUE(http->sent[0].json.at("cacheKey").is_null());
  EXPECT_EQ(http->sent[1].json.at("cacheKey"), "k1");
}

}  // namespace
}  // namespace vexmo::connector
