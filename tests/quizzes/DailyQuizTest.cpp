/*
 * Plays the daily quiz in the whole game, from entry and category choice to winning, losing,
 * continuing and claiming. Each test first calls Open, which writes the quiz settings into the
 * server's database, moves the clock to a known moment and stops at the entry. Begin then picks a
 * category and starts a round, and Win finishes it. Scripts check what the player sees, while
 * calls to the service check streaks and tiers or play the part of another device.
 */
#include <gmock/gmock.h>

#include "account/LocalPlayer.h"
#include "economy/currency/CurrencyManager.h"
#include "engine/core/Encoding.h"
#include "engine/core/Strings.h"
#include "engine/data/Hashes.h"
#include "events/model/EventBackend.h"
#include "events/model/EventRoom.h"
#include "platform/Device.h"
#include "platform/ScreenReaderElement.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "services/time/CommonHelper.h"
#include "tests/support/WholeGame.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/system/UISystem.h"

namespace vexmo::quizzes {

namespace {

using services::CommonHelper;

// Two tiers of one question, on the second day of a week.
class DailyQuizTest : public testing::Test {
 protected:
  void Open(const Json& changes = Json::object()) {
    Json config = ParseJson(R"({"enabled": true, "freeTriesCap": 1, "freeTryCooldownInMinutes": 240, "retryCost": 30,
      "ChanceToGetContinuePopup": 0, "continueCost": [20, 40],
      "tiers": [{"questionCount": 1, "difficultyMax": 100}, {"questionCount": 1, "difficultyMax": 100}]})");
    // Replaces whole entries, so a test that gives its own tiers loses both of these.
    config.update(changes);
    _game.server.WithDatabase([&](server::Database& database) {
      // The settings must be in the database before the game begins below.
      database.Run("insert into client_properties values (?, ?)", DailyQuizConfig::key, JsonText(config));
    });
    const DateTime sunday(2025, 1, 5, 12);
    // The skip leads to the next Sunday at 12:00 UTC, whatever the real date is. On a Monday at
    // noon 1440 minutes of the week are gone and 10080 - 1440 = 8640 are skipped; exactly on
    // Sunday noon it is a full week. Tests that cross midnight or the week's end count from this
    // hour.
    const int intoWeek = int((Clock::UtcNow() - sunday).TotalMinutes()) % WeekInMinutes;
    _game.Do(fmt::format("skip {} minutes\ndo begin-at-home\ndo open-card DailyQuiz\ntap Panel/Start\nwait for Entry",
                         WeekInMinutes - intoWeek));
    _id = Service().Progress().ongoingInstances.value().at(0);
  }
  // The entry has to be on show. By default the free try is used; the other ways in are Entry/Pay
  // and Entry/Video.
  void Begin(const std::string& entry = "tap Entry/Play") {
    _game.Do(entry + "\ntap Second/Offered\ntap \"Continue\"");
  }
  // Finishes the tier only if one question is left in it.
  void Win() { _game.Do("answer right\ntap \"Continue\"\nwait for \"You\"\nwait 1"); }
  static DailyQuizService& Service() { return DailyQuizService::Instance(); }

  static constexpr int WeekInMinutes = 7 * 24 * 60;
  support::WholeGame _game;
  std::string _id;
};

TEST_F(DailyQuizTest, AfterALossATierCostsCoinsAVideoOrPatience) {
  Open();
  // The single free try is used up by the first round, so each loss must lead to the paid entry.
  const std::string lose = "answer wrong\ntap GiveUp\nwait for Entry/Pay\nwait 1\nexpect no Entry/Play";
  Begin();
  _game.Do(lose);
  EXPECT_EQ(walks::Target{"Entry/Pay"}.Find()->GetComponent<platform::ScreenReaderElement>()->Words(),
            "Play, 30 Coins");
  Begin("tap Entry/Pay");
  // The player starts with 200 coins, and one paid entry takes 30. The video below leaves the 170
  // as they are, and four hours are the 240 minutes after which a free try returns.
  _game.Do(lose + "\nexpect balance 170 Coins");
  Begin("tap Entry/Video\nwait 7");
  _game.Do(lose + "\nexpect balance 170 Coins\nskip 4 hours\nwait for Entry/Play");
  EXPECT_EQ(Service().GetCurrentTierNumber(_id), 0);
}

TEST_F(DailyQuizTest, WhoIsLedHomeByALinkLeavesTheGameModeForTracking) {
  using tracking::TrackingParameters;
  Open();
  Begin();
  // The first pass finds the running quiz, the second the daily question that the end of the first
  // pass opened.
  for (const char* mode : {"StarStreak", "DailyQuestion"}) {
    EXPECT_EQ(TrackingParameters::GetGameType(), mode);
    ui::UISystem::Instance()->GoHome();
    EXPECT_EQ(TrackingParameters::GetGameType(), "") << mode;
    EXPECT_EQ(TrackingParameters::GetGameId(), "") << mode;
    _game.Do("wait for \"New game\"\ndo open-card DailyQuestion\nwait 1");
  }
}

TEST_F(DailyQuizTest, AQuestionWaitsWhileTheShopIsOpen) {
  Open();
  Begin();
  // The 25 seconds in the shop must not use up the question's time: no GiveUp may appear, and the
  // question can still be won afterwards.
  _game.Do(
      "wait 3\ntap DailyQuizBoard/Coins\nwait for ShopPopup\nwait 25\npress back\nwait for no ShopPopup\nexpect no "
      "GiveUp");
  Win();
}

TEST_F(DailyQuizTest, ContinuesGetDearerAndOutlastTheSpares) {
  Open({{"continueCost", {1, 2}}});
  Begin();
  // The first continue costs 1 and the five others cost 2 each, as the last price repeats. That
  // makes 11 of the 200 coins.
  for (int failed = 0; failed < 6; ++failed) _game.Do("answer wrong\ntap \"Continue\"");
  Win();
  _game.Do("expect balance 189 Coins\nexpect stars 1");
}

TEST_F(DailyQuizTest, GivingUpOffersAVideoUpToTheCap) {
  // With a null price there is no continue for coins, which leaves the video as the only way on.
  // It is offered once, so the second GiveUp ends the round.
  Open({{"ChanceToGetContinuePopup", 100}, {"ContinuePopupViewCap", 1}, {"continueCost", nullptr}});
  Begin();
  _game.Do(
      "answer wrong\nwait for GiveUp\nexpect no \"Continue\"\ntap GiveUp\ntap Panel/Video\nwait 7\nanswer wrong\ntap "
      "GiveUp\nwait for Entry/Pay");
}

TEST_F(DailyQuizTest, TheOfferSurvivesLeavingAndAVideoRerollsOnce) {
  Open();
  _game.Do("tap Entry/Play");
  const auto first = Service().Progress().currentCategories.value();
  EXPECT_THAT(first, testing::Not(testing::Contains(1)));
  // Leaves once before and once after a category was picked. Both times the entry is still free
  // afterwards and the offer is unchanged, so leaving can't be used to draw new categories.
  for (const char* leave : {"tap Header/Back", "tap Second/Offered\nwait for \"Continue\"\npress back"}) {
    _game.Do(leave + std::string("\nwait for no DailyQuizScreen\ndo open-card DailyQuiz\ntap Entry/Play\nwait 1"));
    EXPECT_EQ(Service().Progress().currentCategories, first);
  }
  _game.Do("tap Rerolls/Video\nwait 7\nexpect no Rerolls/Video");
  // None of the categories offered before may come back with the reroll.
  EXPECT_THAT(*Service().Progress().currentCategories, testing::Each(testing::Not(testing::AnyOfArray(first))));
}

TEST_F(DailyQuizTest, TiersBeginAgainAtMidnightAndTheStreakGoesOn) {
  Open();
  Begin();
  Win();
  // Booking the same tier a second time must not lengthen the streak.
  Service().RegisterVictory(_id, 0);
  EXPECT_EQ(Service().GetCurrentWinStreak(_id), 1) << "that tier was booked already";
  Begin();
  // It is noon, so 13 hours lead to one o'clock of the next day while the second round is running.
  CommonHelper::Offsets().HoursOffset = 13;
  Win();
  // The win counts as the first of the new day; had the old day gone on, this would be 2.
  EXPECT_EQ(Service().GetCurrentTierNumber(_id), 1);
  EXPECT_EQ(Service().GetCurrentMaxScore(_id), 6);

  _game.Do("restart\ndo arrive\ndo open-card DailyQuiz");
  EXPECT_EQ(Service().GetCurrentWinStreak(_id), 2);
}

TEST_F(DailyQuizTest, AWinAddsToTheStreakThatAnotherDeviceHasReached) {
  Open();
  Begin();
  Win();
  const auto room = events::EventBackend().GetConnectedRooms().at(0);
  // Written straight into the room, as if another device had won twice. The next win must build on
  // these 2 and not on the 1 known here.
  room->UpdateMyPlayerState({.Score = 2});
  Begin();
  Win();
  EXPECT_EQ(Service().GetCurrentWinStreak(_id), 3);
}

TEST_F(DailyQuizTest, ATierThatTwoDevicesWinCountsOnce) {
  Open();
  auto& open = account::PublicState();
  auto& own = account::PrivateState();
  // Both states are copied before the win, so that the same tier can be won again from the same
  // starting point.
  const auto former = std::pair(open.GetDataString(), own.GetDataString());
  Service().RegisterVictory(_id, 0);
  // The first six digits of the hashed device id mark this device's entries in the saved state.
  // Swapping them for "tablet" turns the win into one from another device.
  const std::string device = ToHex(Sha1(platform::Device::Get().Id())).substr(0, 6);
  const auto onTablet =
      std::pair(Replace(open.GetDataString(), device, "tablet"), Replace(own.GetDataString(), device, "tablet"));
  open.Set(FromText<account::VexmoPublicUserState>(former.first));
  own.Set(FromText<account::VexmoUserState>(former.second));
  Service().RegisterVictory(_id, 0);
  // The tablet's win of the same tier now joins the one booked here. Stars and tiers must stay at
  // 1 instead of adding up to 2.
  open.Restore(onTablet.first);
  own.Restore(onTablet.second);
  EXPECT_EQ(open.Progress().stars, 1);
  EXPECT_EQ(own.DailyQuizProgress().tiersWon[_id], 1);
}

TEST_F(DailyQuizTest, AFailedFetchCanBeTriedAgainAndKeepsThePaidEntry) {
  // A tier without questions makes the fetch fail each time. The entry costs 30 once; after
  // closing, the player finds a free Play instead of a second price.
  Open({{"freeTriesCap", 0}, {"tiers", {{{"questionCount", 0}}}}});
  _game.Do(R"(allow error "Failed to get questions"
              tap Entry/Pay
              tap Second/Offered
              tap TryAgain
              wait 2
              wait for TryAgain
              tap Close
              wait for Entry/Play
              expect no Entry/Pay
              expect balance 170 Coins)");
}

TEST_F(DailyQuizTest, AContinueAfterTheEventsEndTakesNoCoins) {
  Open();
  Begin();
  _game.Do(
      "answer wrong\nwait for \"Continue\"\nskip 6 days\ntap \"Continue\"\nwait for no DailyQuizScreen\nexpect balance "
      "200 Coins");
}

TEST_F(DailyQuizTest, TheVideoToGoOnIsNoLongerOfferedWhenTheQuizHasEnded) {
  Open({{"ChanceToGetContinuePopup", 100}, {"ContinuePopupViewCap", 1}});
  Begin();
  _game.Do("answer wrong\ntap GiveUp\nwait for Panel/Video\nskip 6 days\nwait for no Panel/Video");
}

TEST_F(DailyQuizTest, ATierIsWonWithItsLastAnswer) {
  Open();
  Begin();
  // The link leads away before Continue is tapped, so the win has to be booked with the answer
  // itself.
  _game.Do("answer right\nopen link \"vexmo://home\"\nwait for no DailyQuizScreen\nexpect stars 1\nwait 2");
  EXPECT_EQ(Service().GetCurrentWinStreak(_id), 1);
  EXPECT_THAT(_game.walk.TakeUnexpectedErrors(), testing::IsEmpty());
}

TEST_F(DailyQuizTest, AQuestionCannotBeDodgedByLeaving) {
  Open({{"tiers", {{{"questionCount", 2}}}}});
  Begin();
  // The back button must not leave a running round, but a link does.
  const std::string leave =
      "press back\nwait 1\nexpect DailyQuizScreen\nopen link \"vexmo://home\"\nwait for no DailyQuizScreen\n";
  _game.Do("answer right\nwait 1\n" + leave + "do open-card DailyQuiz");  // the next one isn't seen yet
  Begin();
  // Here the next question has been on show for three seconds when the player leaves. That costs
  // the round, and only the paid entry remains.
  _game.Do("answer right\ntap \"Continue\"\nwait 3\n" + leave);
  _game.Do("do open-card DailyQuiz\nwait for Entry/Pay\nexpect no Entry/Play");
}

TEST_F(DailyQuizTest, AContinueKeepsTheRoundOnceItsQuestionIsSeen) {
  Open({{"tiers", {{{"questionCount", 2}}}}});
  Begin();
  // The continue costs 20 and its question was answered before leaving. So the 180 stay and the
  // round can be entered again for free.
  _game.Do(R"(answer wrong
              tap "Continue"
              answer right
              open link "vexmo://home"
              wait for no DailyQuizScreen
              do open-card DailyQuiz
              expect balance 180 Coins)");
  Begin();
  // This restart comes 0.1 seconds after the tap, before the new question is seen. The 20 coins
  // must not be lost then, but the round is.
  _game.Do(R"(answer wrong
              tap "Continue"
              wait 0.1
              restart
              do arrive
              wait 5
              expect balance 180 Coins
              do open-card DailyQuiz
              wait for Entry/Pay)");
}

TEST_F(DailyQuizTest, AnEndedWeekIsClaimedOnceBesideTheNewOne) {
  Open();
  Begin();
  Win();
  // Six days on, the new week is already running, and opening the card must first lead to the
  // claim for the old one.
  _game.Do("skip 6 days\nrestart\ndo arrive\ndo open-card DailyQuiz\nwait for ClaimEventPopup");
  EXPECT_TRUE(Service().IsEnabledAndOngoing());
  _game.Do("tap Start/Button\ntap \"Collect\"\nwait 5");
  EXPECT_GT(economy::CurrencyManager::Instance()->GetBalance(services::CurrencyType::Coins), 200);
  _game.Do("press back\nwait for no ClaimEventPopup\nwait 2");

  // The claim is settled, so the card now opens the new week directly.
  _game.Do("do open-card DailyQuiz\nwait for \"Day 1 of 7\"");
}

}  // namespace

}  // namespace vexmo::quizzes
