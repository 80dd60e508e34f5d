/*
 * Tests how the game keeps its settings from the server: when they are fetched again, how the
 * server's time carries over a restart, and what a typed read gives for broken or missing values.
 * The first two tests run a real server and a game client whose clock is moved by hand. The others
 * feed parsed answers straight into the shared settings asset, so no request is involved. Typed
 * reads go through GameBalance, whose field table ties the JSON name to the member.
 */
#include <gmock/gmock.h>

#include "backend/settings/CommonMethods.h"
#include "backend/spare/Setting.h"
#include "engine/Engine.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "services/time/TickUtil.h"
#include "tests/support/GameClient.h"

namespace vexmo::backend {
namespace {

using services::TickUtil;

struct GameBalance {
  int DefaultNumGamesLimit = 8;

  static constexpr auto Fields() {
    return FieldTable(Field("DefaultNumGamesLimit", &GameBalance::DefaultNumGamesLimit));
  }
};

TEST(SettingsTest, AChangedPropertyIsSeenWhenThePlayerComesBackAfterHalfAnHour) {
  server::Server server({.folder = Folders::Data() / "server"});
  support::GameClient game(server.ApiUrl(), "Ada", {{"commonMethods", "CommonMethods"}});
  auto& common = Assets::Named<CommonMethods>("CommonMethods");
  auto& settings = common.SettingsData();
  // Before the first answer the timestamp falls back to the current time. The exact comparison
  // relies on the clock standing still between the two calls.
  EXPECT_EQ(common.Timestamp(), Clock::UtcNow().EpochMilliseconds());
  EXPECT_FALSE(common.SettingsAge());

  int updates = 0;
  common.OnSettingsUpdated.Add([&](const SettingsData&) {
    ++updates;
    EXPECT_EQ(TickUtil::GetCurrentGlobalTick(), 0);  // or the game's time would be ahead for a moment
  });
  ASSERT_TRUE(game.RunUntil([&] { return common.SettingsAge().has_value(); }));
  EXPECT_EQ(updates, 1);
  EXPECT_EQ(settings.GetClientProperty<GameBalance>("GameBalance")->DefaultNumGamesLimit, 8);

  server.WithDatabase([](server::Database& database) {
    database.Run("insert into client_properties values ('GameBalance', '{\"DefaultNumGamesLimit\":3}')");
  });
  const auto comeBackAfter = [&](double minutes) {
    // Advances only by what is missing, so the settings' age becomes exactly the given minutes.
    // With an age of 2 seconds, 30 minutes means an advance of 1798.
    game.clock.Advance(minutes * 60 - common.SettingsAge()->TotalSeconds());
    World::Get().Focus(true);
  };
  // At exactly 30 minutes nothing is fetched, so the age keeps counting from the first answer and
  // the next call adds only about one more minute.
  comeBackAfter(30);
  ASSERT_TRUE(game.Settle());
  EXPECT_EQ(updates, 1);
  comeBackAfter(31);
  ASSERT_TRUE(game.RunUntil([&] { return updates == 2; }));
  EXPECT_EQ(settings.GetClientProperty<GameBalance>("GameBalance")->DefaultNumGamesLimit, 3);
}

TEST(SettingsTest, TheTimeIsRightAtTheNextStartBeforeTheServerAnswers) {
  server::Server server({.folder = Folders::Data() / "server"});
  const Json modules = {{"commonMethods", "CommonMethods"}};
  const auto timeAheadOfDevice = [] {
    // The game's time is the timestamp plus the ticks since then, in milliseconds. The difference
    // is returned in seconds.
    const int64_t time = Assets::Named<CommonMethods>("CommonMethods").Timestamp() + TickUtil::GetCurrentGlobalTick();
    return (time - Clock::UtcNow().EpochMilliseconds()) / 1000.0;
  };
  ManualClock slowClock{Clock::UtcNow().AddHours(-1)};
  Clock::Use(&slowClock);
  {
    support::GameClient game(server.ApiUrl(), "Ada", modules);
    ASSERT_TRUE(game.RunUntil([] { return Assets::Named<CommonMethods>("CommonMethods").SettingsAge().has_value(); }));
    EXPECT_NEAR(timeAheadOfDevice(), 3600, 60);
  }
  // The first client is already gone here. The second check makes no RunUntil call, so the hour's
  // difference has to come from what was kept.
  EndProcess();
  ManualClock nextMorning{slowClock.UtcNow().AddHours(12)};
  Clock::Use(&nextMorning);
  const support::GameClient game(server.ApiUrl(), "Ada", modules);
  EXPECT_NEAR(timeAheadOfDevice(), 3600, 60);
}

TEST(SettingsTest, WhatCantBeReadLeavesTheFallback) {
  auto& settings = Assets::Named<SettingsPersistedData>("SettingsData");
  EXPECT_FALSE(settings.HasProperties());
  // The first of two equal keys wins, so "a" gives 1 and not the fallback from "{}".
  settings.Set(
      FromText<connector::Settings>(R"({"timestamp":1,"properties":[{"key":"a","value":"{\"DefaultNumGamesLimit\":1}"},
      {"key":"a","value":"{}"},{"key":"spoilt","value":"{"},{"key":"empty","value":""}]})"));
  EXPECT_EQ(settings.GetClientProperty<GameBalance>("a")->DefaultNumGamesLimit, 1);
  for (const auto* key : {"A", "spoilt", "empty"}) {
    EXPECT_FALSE(settings.GetClientProperty<GameBalance>(key)) << key;
    EXPECT_EQ(settings.GetClientProperty(key, GameBalance{5}).DefaultNumGamesLimit, 5) << key;
  }
  EXPECT_EQ(*settings.TryGetClientPropertyRaw("empty"), "");

  // An answer without a property list replaces the timestamp but keeps the old properties. Only a
  // list that is present and empty clears them.
  settings.Set(FromText<connector::Settings>(R"({"timestamp":2})"));
  EXPECT_EQ(settings.Get()->Timestamp, 2);
  EXPECT_THAT(settings.PropertyKeys(), testing::ElementsAre("a", "a", "spoilt", "empty"));
  settings.Set(FromText<connector::Settings>(R"({"properties":[]})"));
  EXPECT_FALSE(settings.HasProperties());
}

TEST(SettingsTest, ASettingKeepsTheFirstValueThatItFinds) {
  auto& setting = Assets::Make<Setting<GameBalance>>("balance", {{"key", "a"}, {"settingsData", "SettingsData"}});
  std::vector<int> limits = {setting.Get({5}).DefaultNumGamesLimit};
  // A "null" value doesn't count as found, so the fallback 5 is returned again. Once 1 has been
  // read, the later 2 is ignored.
  for (const char* value : {"null", R"({"DefaultNumGamesLimit":1})", R"({"DefaultNumGamesLimit":2})"}) {
    connector::Settings answer;
    answer.properties.emplace().push_back({"a", value});
    Assets::Named<SettingsPersistedData>("SettingsData").Set(answer);
    limits.push_back(setting.Get({5}).DefaultNumGamesLimit);
  }
  EXPECT_THAT(limits, testing::ElementsAre(5, 5, 1, 1));
}

}  // namespace
}  // namespace vexmo::backend
