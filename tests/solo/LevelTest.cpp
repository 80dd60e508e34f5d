/*
 * Plays solo levels through the whole game and checks what they cost and what progress they book.
 * The fixture gives each test a game of its own; Enter puts a made-up event on the server and has
 * the game load it, and scripts passed to Do then work the screens. Results are mostly read from
 * the service and its progress, which two tests also change midway to play another device.
 */
#include <gmock/gmock.h>

#include "solo/single/SingleModeService.h"
#include "tests/support/WholeGame.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

namespace {

class LevelTest : public testing::Test {
 protected:
  LevelTest() { _game.Do("do begin-at-home"); }

  // Opens the first level of a chapter of such levels, which names no map of its own.
  void Enter(const Json& level, Json config = Json::object()) {
    // Three alike, so that a test can win the first and still find a level after it.
    const Json chapter{{"levels", {level, level, level}}};
    const Json event{{"eventId", 300001},  // later than the month that the account has begun with
                     {"minVersion", "1.0.0"},
                     {"startTime", "01/01/2020 00:00:00"},
                     {"endTime", "01/01/2099 00:00:00"},
                     {"chapters", Json::array({chapter})}};
    config.update(
        {{"enabled", true}, {"freeTriesCap", 3}, {"freeTryCooldownInMinutes", 60}, {"events", Json::array({event})}});
    _game.server.WithDatabase([&](server::Database& database) {
      database.Run("insert into client_properties values (?, ?)", SingleModeConfig::key, JsonText(config));
    });
    // The new row is only in the server's database so far. The settings are awaited before the
    // card opens, so that it opens with this event.
    support::Await(_game, Assets::Named<backend::CommonMethods>("CommonMethods").RequestGetSettings());
    _game.Do("do open-card Solo\ntap Entries/Play\nwait for Picker");
  }
  // The live progress and not a copy: what a test writes here, the game goes on with.
  static account::SingleModeProgress& Progress() { return SingleModeService::Instance().Progress(); }

  support::WholeGame _game;
};

TEST_F(LevelTest, WhoWinsPlaysAWholeChapterForNothing) {
  _game.Do("reach 1 1");
  auto& service = SingleModeService::Instance();
  // Reward levels don't count: a chapter of five with one reward among them needs a cap of at
  // least 4.
  for (const SingleModeChapterConfig& chapter : service.EventConfig()->chapters)
    EXPECT_GE(service.FreeTriesCap(),
              std::ranges::count_if(chapter.levels, std::not_fn(&SingleModeLevelConfig::IsReward)));
}

TEST_F(LevelTest, LeavingIsNoFreeDrawOfCategories) {
  Enter({{"levelType", 1}, {"questionCount", 1}});
  const auto offer = Progress().currentCategories;
  ASSERT_THAT(offer, testing::Optional(testing::SizeIs(3)));
  _game.Do("expect no Reroll");
  // Two ways out: from the picker itself, and after a pick but before Continue. Neither may change
  // the three categories; only Continue uses them up.
  for (const char* leave : {"tap SingleModeLevel/Back", "tap Picker\nwait for Continue\npress back"}) {
    _game.Do(leave + std::string("\ntap Entries/Play\nwait for Picker"));
    EXPECT_EQ(Progress().currentCategories, offer);
  }
  _game.Do("tap Picker\ntap Continue\nwait 1");
  EXPECT_EQ(Progress().currentCategories, std::nullopt);
}

TEST_F(LevelTest, ALevelForAVideoLeavesTheTriesAsTheyWere) {
  const auto& service = SingleModeService::Instance();
  Enter({{"levelType", 1}, {"questionCount", 1}}, {{"ChanceToGetContinuePopup", 0}});
  const int tries = service.GetCurrentFreeRetries();
  const std::string lose = "\ntap Picker\ntap Continue\nanswer wrong\ntap GiveUp\nwait for no SingleModeLevel";
  // The first loss costs a try. The ten minutes after it are well within the cooldown of 60, so no
  // try comes back meanwhile, and the count must still be tries - 1 after the second loss, entered
  // by video.
  _game.Do("ads empty" + lose + "\nads work\nskip 10 minutes");
  const DateTime next = service.GetNextFreeTry();
  _game.Do("tap Entries/Video\nwait for HouseAd\nwait for no HouseAd" + lose);
  EXPECT_EQ(service.GetCurrentFreeRetries(), tries - 1);
  EXPECT_EQ(service.GetNextFreeTry(), next);
}

TEST_F(LevelTest, AFailedFetchCanBeTriedAgainAndCostsNoTry) {
  const int tries = SingleModeService::Instance().GetCurrentFreeRetries();
  _game.Do("allow error \"Failed to get questions\"");
  for (const int type : {1, 4}) {
    SCOPED_TRACE(type);
    // Enter inserts under the same key in each round, so the last round's row has to go first.
    _game.server.WithDatabase([](server::Database& database) { database.Run("delete from client_properties"); });
    Enter({{"levelType", type}, {"questionCount", 0}});
    _game.Do("tap Picker\ntap TryAgain\nwait 3");
    if (type == 4) _game.Do("tap Picker");
    _game.Do("wait for TryAgain\ntap Close\nwait for no SingleModeGameView\nwait for \"New game\"");
    EXPECT_EQ(SingleModeService::Instance().GetCurrentFreeRetries(), tries);
  }
}

TEST_F(LevelTest, WhoIsLedAwayBeforeTheQuestionsComeHasPaidNothing) {
  Enter({{"levelType", 1}, {"questionCount", 1}}, {{"retryCost", 50}});
  // Paying 50 takes the balance from 200 to 150. The pick is then made offline, and once the
  // player is home again the full 200 must be back.
  _game.Do("tries 0\ntap SingleModeLevel/Back\ntap Purse/Pay\nwait for Picker\nexpect balance 150 Coins");
  _game.Do("flight-mode on\ntap Picker\nwait 3");
  ui::UISystem::Instance()->GoHome();
  _game.Do("flight-mode off\nwait for \"New game\"\nwait 3\nexpect balance 200 Coins");
}

TEST_F(LevelTest, AContinueForAVideoIsOfferedOnceAndEveryMistakeCounts) {
  Enter({{"levelType", 1}, {"questionCount", 2}}, {{"ChanceToGetContinuePopup", 100}});
  // The first mistake brings the offer of a video, the second leads straight out. Both count,
  // hence a streak of 2 from one level.
  _game.Do(
      "tap Picker\ntap Continue\nanswer wrong\nwait for GiveUp\nexpect no \"Continue\"\ntap GiveUp\ntap Panel/Video");
  _game.Do("answer wrong\ntap GiveUp\nwait for no SingleModeLevel");
  EXPECT_EQ(Progress().failStreak, 2);
  EXPECT_EQ(Progress().completedLevels, 0);
}

TEST_F(LevelTest, TheLastAnswerBooksTheWinBeforeItShows) {
  Enter({{"levelType", 1}, {"questionCount", 1}});
  _game.Do("tap Picker\ntap Continue\nanswer right");
  EXPECT_EQ(Progress().completedLevels, 1);
  _game.Do("press back\nwait for Continue\nopen link \"vexmo://home\"\ndo open-card Solo\nwait for \"Level 2\"");
}

TEST_F(LevelTest, AWinOnAnotherDeviceLeavesNoLevelOut) {
  for (const int type : {1, 4}) {
    _game.server.WithDatabase([](server::Database& database) { database.Run("delete from client_properties"); });
    Enter({{"levelType", type}, {"questionCount", 1}, {"bossCorrectRatio", 0.01}, {"bossTimeRatio", 0.01}});
    _game.Do(type == 4 ? "tap Picker\nwait 5" : "tap Picker\ntap Continue\nwait 1");
    // Plays the win elsewhere while the level is open. The count in won already includes it, so an
    // answer that booked another would give won + 1.
    const int won = ++Progress().completedLevels;
    _game.Do("answer right");
    EXPECT_EQ(Progress().completedLevels, won);
    if (type == 1) _game.Do("open link \"vexmo://home\"\nwait for \"New game\"");
  }
}

TEST_F(LevelTest, NothingIsSoldForALevelThatAnotherDeviceHasWon) {
  Enter({{"levelType", 1}, {"questionCount", 1}}, {{"continueCost", {20}}});
  _game.Do("tap Picker\ntap Continue\nanswer wrong\nwait for \"Continue\"");
  // The level is won by the time Continue is tapped, so its price of 20 may not be taken: 200
  // stays, not 180.
  ++Progress().completedLevels;
  _game.Do("tap \"Continue\"\nwait for no SingleModeLevel\nexpect balance 200 Coins");
}

TEST_F(LevelTest, ABossIsBeatenWithTheLastAnswer) {
  Enter({{"levelType", 4}, {"questionCount", 1}, {"bossCorrectRatio", 0.01}, {"bossTimeRatio", 0.01}});
  _game.Do("tap Picker\nanswer right");
  EXPECT_EQ(Progress().completedLevels, 1);
  _game.Do("wait for Done 30\ntap Done\nwait for no SingleModeBossLevel");
  EXPECT_EQ(Progress().completedLevels, 1);
}

TEST_F(LevelTest, ClosesAfterItsInterstitialAlsoWhenThatFails) {
  _game.server.WithDatabase([](server::Database& database) {
    database.Run("insert into client_properties values ('AdsConfig', ?)", R"({"AndroidAppKey": "x",
        "InterstitialsEnabled": true, "PlacementCaps": [{"Placement": "InterstitialSolo", "Cap": 5}]})");
  });
  _game.Do("restart\ndo arrive\nskip 2 days");  // new players are spared
  Enter({{"levelType", 1}, {"questionCount", 1}}, {{"ChanceToGetContinuePopup", 0}});
  // This loss starts a streak. The next level is won with broken ads and must close without a tap
  // on CloseAd; the win sets the streak to 0.
  _game.Do("tap Picker\ntap Continue\nanswer wrong\ntap GiveUp\ntap CloseAd\nwait for no SingleModeLevel");
  _game.Do(
      "skip 10 minutes\nads broken\ntap Entries/Play\ntap Picker\ntap Continue\nanswer right\ntap Continue\ntap Done");
  _game.Do("wait for no SingleModeLevel\nwait for \"Level 2\"");
  EXPECT_EQ(Progress().failStreak, 0);
}

}  // namespace

}  // namespace vexmo::solo
