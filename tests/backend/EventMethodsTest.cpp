/*
 * Drives the event module against a real server and a game client whose clock the tests move by
 * hand. Logged events pass through a list in memory and a copy in the stored file, both under one
 * key, before they reach the server's custom_events table. The tests follow an event along that
 * path and check where it stands at given seconds. The others check when a session begins and
 * ends, and what is left in the file when the game quits.
 */
#include <gmock/gmock.h>

#include "backend/events/EventMethods.h"
#include "engine/Engine.h"
#include "engine/data/Folders.h"
#include "engine/screen/Screen.h"
#include "server/core/Server.h"
#include "tests/support/GameClient.h"

namespace vexmo::backend {
namespace {

class EventMethodsTest : public testing::Test {
 protected:
  int Received() {
    return _server.WithDatabase(
        [](server::Database& database) { return *database.Value<int>("select count(*) from custom_events"); });
  }
  // The same key names two things: text in the stored file and a shared list in memory. Either may
  // be absent, which counts as zero events.
  size_t Waiting(bool inFile) {
    auto& store = _game.hub.Persistence();
    if (inFile) return ParseJson(store.GetRaw(EventMethods::GetBatchedEventsListKey()).value_or("[]")).size();
    const auto batch =
        store.Get<std::shared_ptr<std::vector<connector::BatchedEventData>>>(EventMethods::GetBatchedEventsListKey());
    return batch ? batch->size() : 0;
  }
  std::vector<std::string> NamesInFile() {
    std::vector<std::string> names;
    const auto text = _game.hub.Persistence().GetRaw(EventMethods::GetBatchedEventsListKey());
    for (const Json& event : ParseJson(text.value_or("[]"))) names.push_back(event.at("name"));
    return names;
  }

  // The server comes first because the game needs its address, and so it also outlives the game on
  // teardown.
  server::Server _server{{.folder = Folders::Data() / "server"}};
  support::GameClient _game{_server.ApiUrl(), "Ada", {{"eventMethods", "EventMethods"}}};
  EventMethods& _events = Assets::Named<EventMethods>("EventMethods");
};

TEST_F(EventMethodsTest, EventsGoOutTogetherAndNoneIsLost) {
  const double start = Clock::SinceStart();
  // Seconds count from the start of the test, not from the previous call, so the clock moves by
  // the difference: 210 after 200 advances it about ten.
  const auto logAt = [&](double seconds) {
    _game.clock.Advance(start + seconds - Clock::SinceStart());
    _events.LogCustomEvent("ping", connector::TrackVars().Add("at", seconds));
  };
  logAt(60);  // nobody is logged in yet
  EXPECT_EQ(Waiting(true), 1);
  ASSERT_TRUE(_game.LogIn());

  logAt(200);
  EXPECT_EQ(Waiting(false), 0);
  logAt(210);
  EXPECT_EQ(Waiting(true), 1);
  // The file may lag behind the list in memory: here the list holds two events and the file still
  // one. By 230 the file has caught up with three.
  logAt(215);
  EXPECT_EQ(Waiting(false), 2);
  EXPECT_EQ(Waiting(true), 1);
  logAt(230);
  EXPECT_EQ(Waiting(true), 3);
  logAt(231);
  EXPECT_EQ(Waiting(true), 0);
  // Six pings were logged above, so the seventh row is an event that the test didn't log itself.
  ASSERT_TRUE(_game.RunUntil([&] { return Received() == 7; }));
}

TEST_F(EventMethodsTest, ASessionEndsWhenThePlayerLooksAway) {
  ASSERT_TRUE(_game.LogIn());
  const std::string session = _events.SessionId();
  World::Get().Focus(false);
  EXPECT_EQ(Waiting(true), 2);
  // Losing focus keeps the id, so later events still belong to the old session. A new id comes
  // with the return of focus.
  EXPECT_EQ(_events.SessionId(), session);
  World::Get().Focus(true);
  EXPECT_NE(_events.SessionId(), session);
  EXPECT_THROW(_events.LogCustomEvent("ping", connector::TrackVars().Add("sessionId", "own")), std::invalid_argument);
}

TEST_F(EventMethodsTest, ASessionEndsWhenTheGameIsClosed) {
  RunFrame();
  World::Get().Focus(true);  // that of the new window
  Screen::Quit();
  EXPECT_THAT(NamesInFile(), testing::ElementsAre("AppSessionStart", "AppSessionEnd"));
}

TEST_F(EventMethodsTest, ClosedFromBehindOtherWindowsItEndsOneSessionAndLosesNoEvent) {
  RunFrame();
  World::Get().Focus(false);
  // Logged after the session's end, it still reaches the file, and quitting adds no second
  // AppSessionEnd.
  _events.LogCustomEvent("late", {});
  Screen::Quit();
  EXPECT_THAT(NamesInFile(), testing::ElementsAre("AppSessionStart", "AppSessionEnd", "late"));
}

}  // namespace
}  // namespace vexmo::backend
