/*
 * Checks how a happening's status follows from its times, and how the list of happenings is
 * fetched, kept and shared between callers. The first test needs no server and moves a manual
 * clock over the limits. The others run a game client against a real server and tell by promises,
 * stored data and update events whether a request went out. They also cover requests that overlap
 * and one that a logout cuts off.
 */
#include <gmock/gmock.h>

#include "backend/happenings/HappeningsMethods.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/GameClient.h"

namespace vexmo::backend {
namespace {

TEST(HappeningsTest, AHappeningRunsFromItsFirstInstantToBeforeItsLast) {
  ManualClock clock(DateTime(2026, 1, 1));
  Clock::Use(&clock);
  connector::ScheduledHappeningInstance instance;
  instance.baseType = "offering";
  instance.startTimeUtcEpochMs = DateTime(2026, 1, 1, 0, 0, 10).EpochMilliseconds();
  // Starting at second 10 and lasting 5000 ms, it ends at second 15, which is the end time
  // expected in the text below.
  instance.msDuration = 5000;
  instance.resources = std::vector<connector::KeyValue>{{"card", "https://example.org/a.png"}};
  const HappeningData happening(instance);
  // The copy that went through text is tested beside the first one, so a field lost in storage
  // would show up as a wrong status.
  const auto stored = FromText<HappeningData>(ToText(happening));
  EXPECT_EQ(*stored.TryGetResourceAssetUrl("card"), "https://example.org/a.png");
  // Resource keys are matched with their case.
  EXPECT_EQ(stored.TryGetResourceAssetUrl("Card"), nullptr);
  EXPECT_THAT(ToText(happening), testing::AllOf(testing::HasSubstr(R"("_baseType":2,)"),
                                                testing::HasSubstr(R"("_durationOfHappeningTimeSpan":"00:00:05")"),
                                                testing::HasSubstr(R"("_endTimeUtc":"2026-01-01T00:00:15Z")")));

  using enum HappeningStatus;
  // The start belongs to the happening and the end doesn't: second 10 is already Running, 14 still
  // is, and 15 is Finished.
  for (const auto& [second, status] : {std::pair(9, Scheduled), {10, Running}, {14, Running}, {15, Finished}}) {
    clock.Set(DateTime(2026, 1, 1, 0, 0, second));
    EXPECT_EQ(happening.GetStatus(), status) << second;
    EXPECT_EQ(stored.GetStatus(), status) << second;
  }
  // Base types are matched with their case too, and an unknown one is refused on construction.
  instance.baseType = "Offering";
  EXPECT_THROW(HappeningData{instance}, InvalidHappeningBaseTypeException);
}

TEST(HappeningsTest, TheListIsFetchedOnceInAWhileUnlessItIsForced) {
  server::Server server({.folder = Folders::Data() / "server"});
  // An hour, which no slow answer takes.
  auto& happenings = Assets::Make<HappeningsMethods>(
      "HourlyHappenings", {{"happeningsPersistedData", "HappeningsData"}, {"refreshIntervalSeconds", 3600}});
  support::GameClient game(server.ApiUrl(), "Ada", {{"additionalMethods", {"HourlyHappenings"}}});
  int updates = 0;
  happenings.OnUpdated.Add([&](const std::vector<HappeningData>&) { ++updates; });
  // The test asks for nothing itself up to here: the first list comes from running the game.
  ASSERT_TRUE(game.RunUntil([&] { return updates == 1; }));
  const auto& stored = *happenings.PersistedData().Get();
  EXPECT_TRUE(std::any_of(stored.begin(), stored.end(), [](const auto& each) { return each.IsRunning(); }));

  const auto again = happenings.RequestListHappenings();
  // Within the interval the stored list answers, so the promise is resolved on return, without a
  // frame being run.
  ASSERT_TRUE(again.IsResolved());
  EXPECT_EQ(again.Get().size(), stored.size());
  // Forcing goes to the server even though the list is fresh. The update count stays at one when
  // it is done.
  const auto forced = happenings.RequestListHappenings(Clock::LocalNow().Date(), TimeSpan::FromDays(1), true);
  EXPECT_TRUE(forced.IsPending());
  ASSERT_TRUE(game.RunUntil([&] { return forced.IsResolved(); }));
  EXPECT_EQ(updates, 1);
  // A whole refresh interval passes, so an unforced request fetches again.
  game.clock.Advance(3600);
  happenings.RequestListHappenings();
  ASSERT_TRUE(game.RunUntil([&] { return updates == 2; }));
}

TEST(HappeningsTest, WhoAsksForOtherDaysIsNotGivenThoseUnderWay) {
  server::Server server({.folder = Folders::Data() / "server"});
  support::GameClient game(server.ApiUrl(), "Ada", {{"additionalMethods", {"HappeningsMethods"}}});
  auto& happenings = Assets::Named<HappeningsMethods>("HappeningsMethods");
  ASSERT_TRUE(game.LogIn());
  // This request for two days long past is still out when the next one asks for the present. If
  // the second were simply given the first one's promise, it would get happenings that are over.
  happenings.RequestListHappenings(Clock::LocalNow().Date().AddDays(-90), TimeSpan::FromDays(2), true);
  const auto present = happenings.RequestListHappenings();
  ASSERT_TRUE(game.RunUntil([&] { return present.IsResolved(); }));
  const auto isRunning = [](const HappeningData& each) { return each.IsRunning(); };
  EXPECT_TRUE(std::ranges::any_of(present.Get(), isRunning));
  EXPECT_TRUE(std::ranges::any_of(*happenings.PersistedData().Get(), isRunning));
}

TEST(HappeningsTest, TheNextPlayerDoesNotWaitForARequestThatALogoutDropped) {
  server::Server server({.folder = Folders::Data() / "server"});
  support::GameClient game(server.ApiUrl(), "Ada", {{"additionalMethods", {"HappeningsMethods"}}});
  auto& happenings = Assets::Named<HappeningsMethods>("HappeningsMethods");
  ASSERT_TRUE(game.LogIn());
  ASSERT_TRUE(happenings.RequestListHappenings().IsPending());
  // The logout drops the request that is still pending. Were it still taken to be under way, the
  // next login would wait for an answer that can't come, and the data would stay unset.
  game.hub.Logout({});
  game.hub.Get<IUserMethods>()->LoginOrRegister();
  EXPECT_TRUE(game.RunUntil([&] { return happenings.PersistedData().IsSet(); }));
}

}  // namespace
}  // namespace vexmo::backend
