/*
 * Checks the typed events, the values that fill them, the ping and the counted statistics against
 * a real server in this process. The fixture logs in and waits for the first settings. Configure
 * changes a setting in the server's database and fetches it as the game would, and Pass moves the
 * game's time in frames. Events gather in the hub's store, where Sent reads them without taking
 * them out, so counts run over a whole test.
 */
#include <gmock/gmock.h>

#include "backend/events/EventMethods.h"
#include "backend/settings/CommonMethods.h"
#include "backend/statistics/StatisticMethods.h"
#include "engine/Engine.h"
#include "engine/data/Folders.h"
#include "server/core/Server.h"
#include "tests/support/GameClient.h"
#include "tests/support/Pass.h"
#include "tracking/counters/StatisticSets.h"
#include "tracking/counters/VXStatsService.h"
#include "tracking/typed/TrackingApi.h"
#include "tracking/typed/TrackingInitializer.h"
#include "tracking/typed/TrackingMethods.h"
#include "tracking/typed/TrackingParameters.h"

namespace vexmo::tracking {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;
using testing::StartsWith;

// A hub whose events stay in its store, where the test reads them.
class TypedEventsTest : public testing::Test {
 protected:
  TypedEventsTest() {
    _game.LogIn();
    _game.RunUntil([] { return Settings().HasProperties(); });
  }

  static backend::SettingsPersistedData& Settings() {
    return Assets::Named<backend::SettingsPersistedData>("SettingsData");
  }
  // The answer is awaited, so the new setting holds when this returns. A failed assertion leaves
  // just this function, and the test goes on.
  void Configure(const std::string& key, const std::string& json) {
    _server.WithDatabase([&](server::Database& database) {
      database.Run("insert or replace into client_properties values (?, ?)", key, json);
    });
    const auto answer = _game.hub.Get<backend::CommonMethods>()->RequestGetSettings();
    ASSERT_TRUE(_game.RunUntil([&] { return answer.IsResolved(); }));
  }
  // Quarter-second frames: Pass(1) runs four of them. The namespace is needed because this method
  // hides the function of the same name.
  void Pass(double seconds) { support::Pass(_game.clock, seconds, 0.25); }
  // Each as "key=value key=value ".
  std::vector<std::string> Sent(std::string_view name) const {
    using Batch = std::shared_ptr<std::vector<connector::BatchedEventData>>;
    std::vector<std::string> events;
    for (const auto& event : *_game.hub.Persistence().Get<Batch>(backend::EventMethods::GetBatchedEventsListKey())) {
      if (event.name != name) continue;
      events.emplace_back();
      for (const auto& [key, value] : event.tracks) events.back() += key + "=" + value.value_or("") + " ";
    }
    return events;
  }

  // Declared before the client, which needs its address to be built and is destroyed before it.
  server::Server _server{{.folder = Folders::Data() / "server"}};
  // The interval between sendings is far longer than any test's time, which keeps the events in
  // the store.
  support::GameClient _game{
      _server.ApiUrl(),
      "Ada",
      {{"commonMethods", "CommonMethods"},
       {"eventMethods", Assets::Make<backend::EventMethods>("Kept", {{"batchEventSendIntervalSeconds", 99999}}).Name()},
       {"additionalMethods", {"VexmoUserStateMethods", "StatisticMethods", "TrackingSettingsMethods"}}}};
};

TEST_F(TypedEventsTest, ArgumentsAndCommonVariablesComeSortedAndEmptyOnesStayOut) {
  // Supplies three values; the others keep what the base class gives.
  struct Source : ITrackingParameters {
    Text GetCore_level() const override { return "4"; }
    Text GetGame_id() const override { return "7:8"; }
    Number GetXp() const override { return -1; }
  };
  TrackingApi::SetTrackingParameters(std::make_shared<Source>());
  // The third argument is empty, and no variable appears for it. Common and own variables are
  // mixed in alphabetical order, core_level before econ_transaction_id, and core_hash follows the
  // last of them. An xp of -1 is a value like any other and stays.
  TrackingApi::Trackshow_ad("Videos", "id", "", true, false, "shop", "ticket", "deal");
  EXPECT_THAT(Sent("show_ad"),
              ElementsAre(StartsWith("ad_class=Videos ad_id=id ad_is_generating_rev=True ad_is_impression=False "
                                     "ad_placement=shop ad_reason=ticket core_level=4 econ_transaction_id=deal "
                                     "game_id=7:8 xp=-1 core_hash=")));
  EXPECT_THAT(Sent("show_ad")[0], HasSubstr("tracking_version=1.0"));
  // This event isn't sorted: the common game_id comes before its own EventId. It takes neither
  // core_level nor xp from the source.
  TrackingApi::TrackEventClaim("tiles");
  EXPECT_THAT(Sent("EventClaim"), ElementsAre(StartsWith("game_id=7:8 EventId=tiles core_hash=")));
  // Its one argument is empty, so no variable is left to hash, and core_hash is 32 zeros.
  TrackingApi::TrackNewPlayerRegistered("");
  EXPECT_THAT(Sent("NewPlayerRegistered"), ElementsAre(StartsWith("core_hash=" + std::string(32, '0'))));
}

TEST_F(TypedEventsTest, EveryVariableOfEveryEventHasASupplier) {
  std::vector<std::string> errors;
  // A missing supplier shows up as an error in the log, not as an exception, so the log's errors
  // are collected.
  Log::SetHandler([&](LogLevel level, std::string_view line) {
    if (level == LogLevel::Error) errors.emplace_back(line);
  });
  using Api = TrackingApi;
  // Takes the argument types from the function pointer and passes an empty value for each, so that
  // events with quite different signatures fit into one list.
  const auto call = []<class... Arguments>(void (*track)(Arguments...)) { track(Arguments{}...); };
  std::apply(
      [&](auto... track) { (call(track), ...); },
      std::make_tuple(Api::Trackcore_level_complete, Api::Trackdeep_link, Api::Trackeconomy_engagement,
                      Api::Trackeconomy_precursor, Api::Trackgame_continued, Api::Trackgame_finished,
                      Api::Trackgame_round_finished, Api::Trackgame_started, Api::Trackgui_interaction,
                      Api::Trackhappening_finished, Api::Trackhappening_started, Api::Trackhappening_tier1_finished,
                      Api::Trackhappening_tier1_started, Api::Trackhappening_tier2_finished,
                      Api::Trackhappening_tier2_started, Api::Trackmagic, Api::Trackping, Api::Trackshow_ad,
                      Api::Tracksocial, Api::Tracktutorial_step_entered, Api::TrackQuestionRated));
  // The handler refers to a local variable and must be gone before the test returns.
  Log::SetHandler({});
  EXPECT_THAT(errors, IsEmpty());
}

TEST_F(TypedEventsTest, InvalidDataIsMarkedAndTheHashFollowsTheOrder) {
  const typed::TrackedVariable a{"a", "1", false}, b{"b", "2", false};
  // The first two lists differ just by a missing variable, which must not change the hash; the
  // third has the same variables the other way round, which must. The false in each variable marks
  // it as invalid.
  for (const auto& variables : {typed::TrackingMethods::Variables{a, std::nullopt, b}, {a, b}, {b, a}})
    typed::TrackingMethods::EvaluateAndSubmitEvent("test", variables);
  const auto sent = Sent("test");
  // 42 characters are "core_hash", the equals sign and 32 digits, so what follows the hash isn't
  // compared.
  const auto hash = [&](int index) { return sent.at(index).substr(sent[index].find("core_hash"), 42); };
  EXPECT_THAT(sent[0], HasSubstr("dataValid=False invalidVariables=a,b"));
  EXPECT_EQ(hash(0), hash(1));
  EXPECT_NE(hash(0), hash(2));
}

TEST_F(TypedEventsTest, TheRoundGoesBeforeTheModeAndAnOverrideIsTakenBack) {
  const TrackingParameters source(Assets::Named<account::VexmoPersistedUserData>("UserData"), 30);
  // Outside a mode there is no number of rounds at all; once a mode is entered it is 0.
  EXPECT_EQ(source.GetRound_total_rounds(), std::nullopt);
  Owner screen;
  // The mode lasts as long as the handle that is returned, so it has to be kept.
  GameMode mode = TrackingParameters::EnterGameMode({.RoomId = "room",
                                                     .GameModeTier1 = "Solo",
                                                     .StartTime = DateTime(2026, 3, 4, 5, 6, 7),
                                                     .GetLeaderboardPosition = {&screen, [] { return 3; }}});
  EXPECT_EQ(source.GetRound_total_rounds(), 0);
  EXPECT_EQ(source.GetHappening_start_ts(), "2026-03-04 05:06:07.000000 UTC");
  EXPECT_EQ(source.GetHappening_leaderboard_position(), 3);
  // The function for the position belongs to the screen. After the end of the screen's life it
  // must not be called, and the value is missing rather than stale.
  screen.EndLife();
  EXPECT_EQ(source.GetHappening_leaderboard_position(), std::nullopt);

  // A round brings its own room, which goes before that of the mode. The game's id stays the same
  // from round to round; its 36 characters are 32 digits and four hyphens.
  TrackingParameters::StartGameRound("Sports", "first");
  const std::string gameId = source.GetGame_id();
  TrackingParameters::StartGameRound("Music", "second");
  EXPECT_THAT(gameId, SizeIs(36));
  EXPECT_EQ(source.GetGame_id(), gameId);
  EXPECT_EQ(source.GetRoom_id(), "second");
  TrackingParameters::EndGameRound();

  // The round has ended, so the override covers the mode's own room, which is back as soon as the
  // override is cleared.
  TrackingParameters::OverrideRuntime({.RoomId = "invite"});
  EXPECT_EQ(source.GetRoom_id(), "invite");
  TrackingParameters::ClearOverride();
  EXPECT_EQ(source.GetRoom_id(), "room");

  // The screen below outlasts the one that was opened over it.
  {
    const GameMode above = TrackingParameters::EnterGameMode({.RoomId = "above"});
    // A round without a room leaves that of its mode visible. The end of the block destroys the
    // upper mode, and the one below counts again.
    TrackingParameters::StartGameRound("Art");
    EXPECT_EQ(source.GetRoom_id(), "above");
  }
  EXPECT_EQ(source.GetRoom_id(), "room");
  EXPECT_NE(source.GetGame_id(), "");
  // Letting go of the last handle ends the mode, and with it the game's id.
  mode = nullptr;
  EXPECT_EQ(source.GetGame_id(), "");
}

TEST_F(TypedEventsTest, ThePingRunsFromTheFirstSettingsOfALoginUntilItIsSwitchedOffOrTheLogout) {
  Templates::Add("Ping", {{"TrackingInitializer", {{"userMethods", "VexmoUserMethods"}, {"userData", "UserData"}}}});
  Instantiate(Templates::Named("Ping"));
  auto& account = Assets::Named<account::VexmoUserMethods>("VexmoUserMethods");
  // A fixed random number makes the times predictable. They fit a first wait of half the interval:
  // with 60 seconds, pings at 30 and 90, so none after 25 seconds and two after 95.
  Random::Use([] { return 0.5; });
  Pass(1);
  account.OnLoginSuccess({});
  Configure("TrackingSettings", R"({"PingInterval": 60})");
  Pass(25);
  EXPECT_THAT(Sent("ping"), IsEmpty());
  Pass(70);
  EXPECT_THAT(Sent("ping"), ElementsAre(HasSubstr("ping_interval=60"), HasSubstr("core_level=1")));

  // The ping is switched off, so the one due at about 150 seconds isn't sent. The later entry that
  // enables it doesn't help.
  Configure("TrackingSettings", R"({"PingInterval": 1, "TrackingEventStatus": [
      {"TrackingEvent": "ping", "Enabled": false}, {"TrackingEvent": "ping", "Enabled": true}]})");
  Pass(61);
  EXPECT_THAT(Sent("ping"), SizeIs(2));
  // The list of switches is gone, so pings are sent again. One in 60 seconds shows that the rhythm
  // of the login's first settings still holds, not the intervals of 1 or 0 that came later.
  Configure("TrackingSettings", R"({"PingInterval": 0})");
  Pass(60);
  EXPECT_THAT(Sent("ping"), SizeIs(3));
  account.OnLogoutCompleted();
  Pass(61);
  EXPECT_THAT(Sent("ping"), SizeIs(3));

  account.OnLoginSuccess({});
  // For a new login, 0 as the first interval means 30 seconds. Half of that is 15, so one ping
  // falls into the 20 seconds.
  Configure("TrackingSettings", R"({"PingInterval": 0})");
  Pass(20);
  EXPECT_THAT(Sent("ping"), testing::AllOf(SizeIs(4), Contains(HasSubstr("ping_interval=30"))));
}

TEST_F(TypedEventsTest, ACountFallsIntoEveryOpenIntervalWhileTheServiceRuns) {
  auto& document = Assets::Named<account::VexmoPersistedStatsUserState>("StatsState");
  auto& service = Assets::Named<VXStatsService>("VXStatsService");
  // The service isn't running before Get, so this game must not be counted.
  VXStatsService::Instance().TrackGameStarted("Classic");
  service.Get();
  // One interval is over and two are open. Counts go into both open ones, and the past one doesn't
  // even get an entry.
  Configure("StatsServiceConfig", R"({"Intervals": [
      {"Id": "past", "StartTime": "2001-01-01T00:00:00Z", "EndTime": "2002-01-01T00:00:00Z"},
      {"Id": "a", "StartTime": "2001-01-01T00:00:00Z", "EndTime": "2999-01-01T00:00:00Z"},
      {"Id": "b", "StartTime": "2002-01-01T00:00:00Z", "EndTime": "2999-01-01T00:00:00Z"}]})");
  VXStatsService::Instance().TrackCurrencyCollected("Stars", 3);
  VXStatsService::Instance().TrackCurrencyCollected("Stars", 2);
  const int version = document.Version();
  // A game without a name adds no entry to GameStarted. The document's version still goes up, by
  // one for both intervals together.
  VXStatsService::Instance().TrackGameStarted("");
  EXPECT_EQ(document.Version(), version + 1);
  // From here on the service no longer counts, so Friends stays 0.
  service.ResetAndDispose();
  VXStatsService::Instance().TrackFriends();

  EXPECT_THAT(document.Stats(), ElementsAre(testing::Key("a"), testing::Key("b")));
  for (const auto& [id, counted] : document.Stats()) {
    EXPECT_THAT(counted.CurrencyCollected, ElementsAre(testing::Pair("Stars", 5)));
    EXPECT_THAT(counted.GameStarted, IsEmpty());
    EXPECT_EQ(counted.Friends, 0);
  }
}

TEST_F(TypedEventsTest, TheRoundsOfADuelAddUpOnTheServer) {
  // The arguments are the round's id, the right answers and the category. The id decides what is
  // new: the second "r1:0" is ignored, although it brings a different number.
  VexmoCategoryStatTransaction::CommitRound("r1:0", 2, 7);
  VexmoCategoryStatTransaction::CommitRound("r1:1", 0, 22);
  // A round without a category counts in the totals alone.
  VexmoCategoryStatTransaction::CommitRound("r1:2", 3, std::nullopt);
  VexmoCategoryStatTransaction::CommitRound("r1:0", 1, 7);  // another device has played it too
  const auto answer =
      _game.hub.Get<backend::StatisticMethods>()->GetUserStatistics<VexmoUserStats>(backend::GetUserStatsParameters{});
  ASSERT_TRUE(_game.RunUntil([&] { return answer.IsResolved(); }));
  const VexmoUserStats stats = answer.Get().at(0);
  // Each round has three questions, so three different rounds make 9. Right answers are 2 + 0 + 3
  // = 5, and category 7 keeps the 2 of its first commit.
  EXPECT_EQ(stats.QuestionsAnswered.Value, 9);
  EXPECT_EQ(stats.QuestionsAnsweredCorrect.Value, 5);
  EXPECT_EQ(stats.GetEntryFromName("QuestionsAnsweredCorrect:7")->Value, 2);
  EXPECT_EQ(stats.GetEntryFromName("QuestionsAnswered:22")->Value, 3);
  // A category that was never played has no entry, rather than one with 0.
  EXPECT_EQ(stats.GetEntryFromName("QuestionsAnswered:23"), nullptr);
}

}  // namespace
}  // namespace vexmo::tracking
