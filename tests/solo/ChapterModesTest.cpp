/*
 * Exercises the two modes that are played in chapters, single and blaster: which event is chosen,
 * how wins move the progress, what tries and rewards cost or pay, and how the map follows. Offer
 * writes a configuration to the server's database and fetches the settings anew, so a test can
 * change events while the game runs. Progress is moved through the services or set directly, as if
 * another device had done it. Where the map is open, such a change is saved first and the walk
 * script then looks at the result.
 */
#include <gmock/gmock.h>

#include "economy/currency/CurrencyManager.h"
#include "economy/rewards/EntryFee.h"
#include "services/audio/AudioManager.h"
#include "services/time/CommonHelper.h"
#include "solo/blaster/BlasterModeService.h"
#include "solo/map/ChapterMapController.h"
#include "solo/popups/RewardPopup.h"
#include "solo/single/SingleModeGameData.h"
#include "solo/single/SingleModeService.h"
#include "tests/support/WholeGame.h"
#include "ui/system/UISystem.h"

namespace vexmo::solo {

namespace {

using Place = std::pair<int, int>;

constexpr int Before = 300000;  // later than the month that the account has begun with

// An event of chapters, written as their levels' types.
Json EventOf(int id, const std::vector<std::vector<int>>& types, const Json& changes = Json::object()) {
  Json event{{"eventId", Before + id},
             {"minVersion", "1.0.0"},
             {"startTime", "01/01/2020 00:00:00"},
             {"endTime", "01/01/2099 00:00:00"}};
  // {{1, 4}, {5}} makes a chapter of two levels and one of a single level. An empty list writes no
  // "chapters" at all, which leaves room for a "chaptersConfig" in the changes.
  for (const auto& chapter : types) {
    Json levels = Json::array();
    for (const int type : chapter) levels.push_back({{"levelType", type}});
    event["chapters"].push_back({{"levels", levels}});
  }
  // Comes last, so that a change can replace a default such as the end time as well as add a key.
  event.update(changes);
  return event;
}

class ChapterModesTest : public testing::Test {
 protected:
  ChapterModesTest() {
    _game.Do("do begin-at-home");
    // Both services have to be warmed up before a test offers events.
    _game.RunUntil([] { return Single().WarmedUp() && Blaster().WarmedUp(); });
  }

  void SetProperty(const std::string& key, const Json& value) {
    _game.server.WithDatabase([&](server::Database& database) {
      database.Run("insert or replace into client_properties values (?, ?)", key, JsonText(value));
    });
  }
  void Offer(const std::string& key, const std::vector<Json>& events) {
    SetProperty(key, {{"enabled", true},
                      {"freeTriesCap", 3},
                      {"freeTryCooldownInMinutes", 60},
                      {"retryCost", Balance(services::CurrencyType::Coins)},
                      {"events", events}});
    // The database alone changes nothing in the running game, so the settings are requested again
    // and awaited.
    support::Await(_game, Assets::Named<backend::CommonMethods>("CommonMethods").RequestGetSettings());
  }
  void Restart() {
    _game.Do("wait 1\nrestart\ndo arrive");
    ASSERT_TRUE(_game.RunUntil([] { return Single().WarmedUp() && Blaster().WarmedUp(); }));
  }
  int Balance(services::CurrencyType type) {
    // Gives bookings that are still under way a second to arrive. An unknown balance counts as 0.
    _game.Pass(1);
    return economy::CurrencyManager::Instance()->GetBalance(type, true).value_or(0);
  }
  static SingleModeService& Single() { return SingleModeService::Instance(); }
  static bool Enter() {
    const bool isBought = economy::Buy(Single().OfferEntry());
    // Makes the fee final, whether or not the purchase went through. The result still tells if
    // there was a try or enough coins.
    economy::EntryFee::Keep();  // a question has come
    return isBought;
  }
  static BlasterModeService& Blaster() { return BlasterModeService::Instance(); }
  static Place PlaceOf(const account::ChapterProgress& progress) {
    return {progress.completedChapters, progress.completedLevels};
  }

  support::WholeGame _game;
};

TEST_F(ChapterModesTest, TheFirstEventThatFitsIsPlayed) {
  // The second event fits every time, so a 2 means that the change has ruled out the first.
  // Capitals in a locale don't rule it out, but a version or a start time that can't be read does,
  // just like one that doesn't fit.
  const std::pair<Json, int> cases[] = {{Json::object(), 1},
                                        {{{"locales", {"sv_SE"}}}, 2},
                                        {{{"locales", {"EN_gb", "EN_us"}}}, 1},
                                        {{{"minVersion", "99.0.0"}}, 2},
                                        {{{"minVersion", "soon"}}, 2},
                                        {{{"startTime", "2020-01-01"}}, 2},
                                        {{{"endTime", "01/01/2021 00:00:00"}}, 2}};
  for (const auto& [changes, id] : cases) {
    Offer(SingleModeConfig::key, {EventOf(1, {{1}}, changes), EventOf(2, {{1}})});
    EXPECT_EQ(Single().GetEventId(), Before + id) << JsonText(changes);
  }
}

TEST_F(ChapterModesTest, ABrokenEventHidesItsModeAndIsNotPinned) {
  Offer(BlasterModeConfig::key, {EventOf(1, {{0}})});
  // Three ways to be broken: chapters that are named but not there, a chapter without levels, and
  // something that isn't an object. Each hides the single mode and leaves the blaster alone.
  for (const Json& broken : {EventOf(1, {}, {{"chaptersConfig", "Missing"}}), EventOf(1, {{1}, {}}), Json("event")}) {
    Offer(SingleModeConfig::key, {broken});
    EXPECT_FALSE(Single().IsEnabledAndOngoing());
    EXPECT_FALSE(Single().StartSingleMode("HomeScreen"));
    EXPECT_TRUE(Blaster().IsEnabledAndOngoing());
  }
  // The property must be stored before the event that names it is offered, because the settings
  // are fetched within Offer. That event 2 is then played shows that none of the broken ones was
  // held on to.
  SetProperty("Chapters", EventOf(0, {{1}, {4}}));
  Offer(SingleModeConfig::key, {EventOf(2, {}, {{"chaptersConfig", "Chapters"}})});
  EXPECT_EQ(Single().GetNumChapters(), 2);
}

TEST_F(ChapterModesTest, WinsPassRewardsAndChaptersUntilANewEventBegins) {
  Offer(SingleModeConfig::key, {EventOf(1, {{1, 4, 5}, {5, 1}})});
  ASSERT_TRUE(Single().StartSingleMode("HomeScreen"));
  Single().RegisterLoss();
  // The second win takes the level of type 4 and then passes the 5 that ends the chapter and the 5
  // that begins the next, which leads from {0, 1} to {1, 1}. The third finishes everything, and a
  // fourth changes nothing.
  for (const Place& place : {Place{0, 1}, {1, 1}, {1, 2}, {1, 2}}) {
    Single().RegisterVictory();
    EXPECT_EQ(PlaceOf(Single().Progress()), place);
  }
  EXPECT_EQ(Single().Progress().failStreak, 0);
  // All levels are won, but the end counts only when the chapter and its last level have been seen
  // too.
  EXPECT_FALSE(Single().EndIsReached());
  Single().RegisterSeenChapter();
  Single().RegisterSeenLevelOnCurrentChapter(1);
  EXPECT_TRUE(Single().EndIsReached());

  Offer(SingleModeConfig::key, {EventOf(2, {{1}})});
  // The event that was started is kept until the mode is left, even though it is no longer active.
  // Otherwise a level in play would be booked in the wrong month.
  EXPECT_EQ(Single().GetEventId(), Before + 1);
  EXPECT_FALSE(Single().IsEventActive(Before + 1));
  Single().LeaveSingleMode();
  EXPECT_EQ(Single().GetEventId(), Before + 2);
  EXPECT_EQ(PlaceOf(Single().Progress()), Place(0, 0));
  EXPECT_TRUE(Single().SeenSingleMode());
}

TEST_F(ChapterModesTest, AChestIsPaidAlsoWhenTheMonthEndsBeforeTheAvatarHasComeToIt) {
  Json month = EventOf(1, {{1, 1}});
  month["chapters"][0]["levels"][1]["Rewards"] = {{{"Type", 0}, {"Amount", 30}}, {{"Type", 0}, {"Amount", 5}}};
  Offer(SingleModeConfig::key, {month});
  const int before = Balance(services::CurrencyType::Coins);
  ASSERT_TRUE(Single().StartSingleMode("HomeScreen"));
  Single().RegisterVictory();
  Offer(SingleModeConfig::key, {EventOf(2, {{1}})});
  Single().LeaveSingleMode();
  EXPECT_EQ(Single().GetEventId(), Before + 2);
  // No level has been registered as seen, so the avatar never came to the chest. Both rewards, 30
  // and 5, must be paid all the same.
  EXPECT_EQ(Balance(services::CurrencyType::Coins), before + 35);
}

TEST_F(ChapterModesTest, StandingBeforeTheLastLevelIsNotTheEnd) {
  Offer(SingleModeConfig::key, {EventOf(1, {{1, 4}})});
  ASSERT_TRUE(Single().StartSingleMode("HomeScreen"));
  Single().RegisterVictory();
  // Seen and completed levels are equal here, which alone must not pass for the end while a level
  // of the chapter is still open.
  Single().RegisterSeenLevelOnCurrentChapter(1);
  EXPECT_FALSE(Single().EndIsReached());
  Single().RegisterVictory();
  EXPECT_TRUE(Single().EndIsReached());
}

TEST_F(ChapterModesTest, TheMapGoesOnWithAChapterThatAnotherDeviceHasWon) {
  Offer(SingleModeConfig::key, {EventOf(1, {{1, 1}, {1}})});
  _game.Do("do open-card Solo\nwait for Entries/Play\nwait 3");
  const SingleModeGameData level(Before + 1, {}, {}, 1);
  // Set directly while the map is open, as the progress from another device would be. The level
  // that was about to be played then counts as won, and the map offers the second chapter.
  Single().Progress().completedChapters = 1;
  EXPECT_TRUE(level.IsWonAlready());
  Single().Save();
  _game.Do("tap Unlock\nwait for \"Chapter 2/2\"");
}

TEST_F(ChapterModesTest, TheAvatarStandsWhereItHasWalkedOnAnotherDevice) {
  Offer(SingleModeConfig::key, {EventOf(1, {{1, 1, 1, 1}})});
  _game.Do("do open-card Solo\nwait for Entries/Play\nwait 3");
  // Both numbers move together: the walk has been seen elsewhere, so the avatar must not repeat it
  // but stand at its new place at once.
  Single().Progress().completedLevels = Single().Progress().seenCompletedLevels = 2;
  Single().Save();
  _game.Do("wait 1");
  // The cast to a reference throws if another view is in front, so the positions compared below
  // are surely those of the map.
  const auto& map = dynamic_cast<ChapterMapController&>(*ui::UISystem::Instance()->GetCurrentView());
  const Vector3 avatar = walks::Target{"Player"}.Find()->Transform.Position();
  EXPECT_NEAR(avatar.x, map.GetPlayerPosition().at(0).WorldPosition.x, 1);
}

TEST_F(ChapterModesTest, TheMapOffersNoLevelWhenAnotherDeviceHasWonTheLast) {
  Offer(SingleModeConfig::key, {EventOf(1, {{1, 1}})});
  _game.Do("do open-card Solo\nwait for Entries/Play\nwait 3");
  Single().Progress().completedLevels = 2;
  Single().Save();
  _game.Do("wait 1\nexpect no Entries/Play");
}

TEST_F(ChapterModesTest, TheMusicOfTheMapEndsWithTheLogin) {
  const auto isPlaying = [] {
    auto& audio = *services::AudioManager::Instance();
    return audio.IsAudioPlaying(*audio.GetAudioData(Single().Music()));
  };
  _game.Do("do open-card Solo\nwait for Entries/Play\nwait 1");
  EXPECT_TRUE(isPlaying());
  _game.Do("logout\nwait for \"Who's playing?\"");
  EXPECT_FALSE(isPlaying());
}

TEST_F(ChapterModesTest, TriesRunOutCostCoinsAndComeBack) {
  Offer(SingleModeConfig::key, {EventOf(1, {{1}})});
  Restart();
  ASSERT_TRUE(Enter());
  _game.Do("skip 30 minutes");
  ASSERT_TRUE(Enter());
  // The first try needs 60 minutes, of which 30 are over, and the second another 60 after it: 90
  // minutes or 5400 seconds.
  EXPECT_NEAR(Single().FreeTriesController().GetTimeUntilFullReplenish(), 5400, 5);
  ASSERT_TRUE(Enter());

  ASSERT_GT(Balance(services::CurrencyType::Coins), 0);
  EXPECT_TRUE(Enter());
  EXPECT_EQ(Balance(services::CurrencyType::Coins), 0);
  EXPECT_FALSE(Enter());

  // Counted from the first entry, 125 minutes have passed and two tries are back, at 60 and 120
  // minutes. After two days the cap of 3 holds.
  _game.Do("skip 95 minutes");
  EXPECT_EQ(Single().GetCurrentFreeRetries(), 2);
  _game.Do("skip 2 days");
  EXPECT_EQ(Single().GetCurrentFreeRetries(), 3);

  ASSERT_TRUE(Enter());
  // One used try can't take longer than its 60 minutes, so a due time that lies a day too far
  // ahead is cut back to 3600 seconds.
  Single().Progress().nextFreeTryReplenish += TimeSpan::TicksPerDay;  // used while the clock was wrong
  EXPECT_NEAR(Single().FreeTriesController().GetTimeUntilFullReplenish(), 3600, 5);
}

// Else a device that wakes up in a new month would give back what another has used in it.
TEST_F(ChapterModesTest, ANewEventWritesNoTriesThatHaveGrownBack) {
  Offer(SingleModeConfig::key, {EventOf(1, {{1}})});
  Restart();
  ASSERT_TRUE(Enter());
  const int64_t due = Single().Progress().nextFreeTryReplenish;
  _game.Do("skip 2 days");
  Offer(SingleModeConfig::key, {EventOf(2, {{1}})});
  EXPECT_EQ(Single().GetEventId(), Before + 2);
  // The three tries are reckoned from the stored due time and the clock. The stored time itself
  // must stay as it was, which the next check compares.
  EXPECT_EQ(Single().GetCurrentFreeRetries(), 3);
  EXPECT_EQ(Single().Progress().nextFreeTryReplenish, due);
}

TEST_F(ChapterModesTest, ATryThatIsGoneMeanwhileTakesNoCoinsBeforeTheyAreShown) {
  Offer(SingleModeConfig::key, {EventOf(1, {{1}})});
  const int coins = Balance(services::CurrencyType::Coins);
  _game.Do("do open-card Solo\nwait for Entries/Play\nwait 3\nexpect no Purse/Pay");
  // The map was drawn with a free try and shows no price. Now the try is gone, so the first tap
  // may only bring up the price, and it takes a second tap on it to spend the coins.
  Single().Progress().nextFreeTryReplenish = services::CommonHelper::GetCurrentServerTime().AddHours(1).Ticks();
  Single().Progress().freeTries = 0;  // as a merge may leave it
  _game.Do("tap Entries/Play\nwait for Purse/Pay\nwait 1\nexpect no Categories");
  EXPECT_EQ(Balance(services::CurrencyType::Coins), coins);
  _game.Do("tap Purse/Pay\nwait for Categories\nexpect balance 0 Coins");
}

TEST_F(ChapterModesTest, BlasterPaysOnlyNewStarsAndGoesOnWhenItsEventGrows) {
  Offer(BlasterModeConfig::key, {EventOf(1, {{0, 1, 0}})});
  Blaster().StartBlasterMode("HomeScreen");
  Blaster().LoadedLevel = Blaster().GetCurrentAggregatedLevel();
  const int before = Balance(services::CurrencyType::Stars);
  // The same level is won four times and pays the difference to its best result: 2 stars, then 1
  // more, then none. The best score is kept apart from the stars, so 900 counts though it came
  // with a single star.
  for (const auto& [stars, score, earned] : {std::tuple{2, 500, 2}, {3, 400, 3}, {3, 300, 3}, {1, 900, 3}}) {
    Blaster().RegisterVictory(stars, score);
    EXPECT_EQ(Balance(services::CurrencyType::Stars) - before, earned);
  }
  EXPECT_EQ(Blaster().Progress().levelProgress.at(0).Score, 900);
  // Even with the noted stars back at 1, a win with 3 pays nothing, so the payment can't rest on
  // this field alone.
  Blaster().Progress().levelProgress.at(0).Stars = 1;  // as a device has it that hasn't heard of the others
  Blaster().RegisterVictory(3, 300);
  EXPECT_EQ(Balance(services::CurrencyType::Stars) - before, 3);
  Blaster().RegisterSeenLevelOnCurrentChapter(2);

  Offer(BlasterModeConfig::key, {EventOf(1, {{0, 1, 0}, {1, 0}})});
  Restart();
  EXPECT_EQ(PlaceOf(Blaster().Progress()), Place(0, 2)) << "its last level is still to be won";
  // The levels of type 1 aren't counted. Two others come before this place, which gives 2, while
  // the lookup by number starts at 1: number 3 finds the same level and 4 lies past the end.
  EXPECT_EQ(Blaster().GetAggregatedLevelForChapterLevel(1, 1), 2);
  EXPECT_EQ(Blaster().GetLevelConfigFromAggregatedLevel(3), &Blaster().GetChapter(1).levels[1]);
  EXPECT_EQ(Blaster().GetLevelConfigFromAggregatedLevel(4), nullptr);

  // With its three levels done the first chapter is complete. The next one opens and its leading
  // level of type 1 is passed, so the place is {1, 1}.
  Blaster().Progress().completedLevels = 3;
  Blaster().CheckForNewChaptersToUnlock();
  EXPECT_EQ(PlaceOf(Blaster().Progress()), Place(1, 1));
}

TEST_F(ChapterModesTest, TwoCategoriesTakeTurnsAndAFailedFetchEnds) {
  const auto level = FromText<SingleModeLevelConfig>(R"({"levelType": 8, "questionCount": 4, "difficultyMax": 100})");
  SingleModeGameData data(1, level, {}, 1);
  data.GetQuestionsForChosenCategories();
  // Without categories the result is an empty list and not a missing one, so whoever waits for the
  // questions can tell that the fetch is over.
  EXPECT_THAT(data.Questions, testing::Optional(testing::IsEmpty()));

  data.SetCategories({{"3", "", ""}, {"7", "", ""}});
  data.GetQuestionsForChosenCategories();
  ASSERT_TRUE(_game.RunUntil([&] { return data.HasQuestions(); }));
  ASSERT_GE(data.Questions->size(), 4);
  for (int index = 0; index < 4; ++index) EXPECT_EQ((*data.Questions)[index].questionCategoryId, index % 2 ? "7" : "3");
}

TEST_F(ChapterModesTest, AChestOpensAtOneTapAndClosesAtALaterOne) {
  const Ref popup = ui::UISystem::Instance()->ShowPopup<RewardPopup>();
  popup->Init(std::vector<SingleModeLevelRewardConfig>(5, {RewardType::Product, "Hat_Party", 77}), 2, 3);
  // Five rewards are handed over, but the popup shows no more than four.
  EXPECT_EQ(popup->Object().GetComponentsInChildren<Reward>().size(), 4);
  _game.Do("wait for \"Chapter 2\"\ntap RewardPopup/Back");
  // Clicks the button directly, right behind the first tap. This click must neither close the
  // popup nor cut the opening short, so the amount is still there two seconds later, and only then
  // does a tap close it.
  popup->Object().Find("Back")->GetComponent<Button>()->Click();
  _game.Do("wait 2\nexpect \"77\"\ntap RewardPopup/Back\nwait for no RewardPopup");
}

}  // namespace

}  // namespace vexmo::solo
