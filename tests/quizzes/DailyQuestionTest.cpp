/*
 * Plays the question of the day in the whole game, with its server, through short scripts of taps
 * and waits. Between the scripts the tests call DailyQuestionService directly, which changes the
 * progress behind the back of an open page, as an answer from another device would. Days are
 * counted from 0 within the event. Most tests first open the event, because an answer can be
 * booked only with its configuration.
 */
#include <gmock/gmock.h>

#include "economy/currency/CurrencyManager.h"
#include "quizzes/daily_question/DailyQuestionService.h"
#include "services/time/CommonHelper.h"
#include "tests/support/WholeGame.h"

namespace vexmo::quizzes {

namespace {

class DailyQuestionTest : public testing::Test {
 protected:
  DailyQuestionTest() { _game.Do("do begin-at-home"); }

  static DailyQuestionService& Service() { return DailyQuestionService::Instance(); }
  // Needs an open event, since the configuration is dereferenced without a check.
  static void Answer(int day, DailyQuestionState state) {
    Service().RegisterQuestionAnswered(*Service().EventConfig(), day, state);
  }

  support::WholeGame _game;
};

TEST_F(DailyQuestionTest, TheServerHasEveryDaysQuestion) {
  Service().RegisterOpenEvent();
  Service().PreloadQuestions();
  // Preloading goes on while the game runs, so the days are compared only after the questions have
  // arrived.
  ASSERT_TRUE(_game.RunUntil([] { return Service().HasQuestions(); }));
  const auto event = Service().EventConfig();
  for (int day = 0; day < event->DayCount(); ++day)
    EXPECT_EQ(Service().GetQuestion(day).value().id, (*event->questionIds)[day]);

  // The event follows the local calendar month: the 9th is day 8. A wrong answer is enough to
  // count as played.
  const int today = services::CommonHelper::GetCurrentServerTime().ToLocal().Day() - 1;
  EXPECT_FALSE(Service().HasPlayedToday());
  Answer(today, DailyQuestionState::Wrong);
  EXPECT_TRUE(Service().HasPlayedToday());
  _game.Do("skip 1 days");
  EXPECT_FALSE(Service().HasPlayedToday());
}

TEST_F(DailyQuestionTest, ADayThatIsPlayedAgainKeepsItsRightAnswer) {
  Service().RegisterOpenEvent();
  // The wrong answer is on the server before the right one is given, so the older record must not
  // win when the two meet.
  for (const auto answer : {DailyQuestionState::Wrong, DailyQuestionState::Correct}) {
    Answer(0, answer);
    _game.Do("wait 5");  // the server has it
    EXPECT_EQ(Service().GetQuestionStates().at(0), answer);
  }
}

TEST_F(DailyQuestionTest, ADayThatAnotherDeviceHasAnsweredRightlyIsNotAskedAgain) {
  _game.Do("do open-card DailyQuestion\nwait for Page/Play\nwait 3");
  const int today = services::CommonHelper::Today().Day();
  // Booked while the page is open, so Play has to vanish without anyone touching the page.
  Answer(today - 1, DailyQuestionState::Correct);
  _game.Do("wait 1\nexpect no Page/Play");
}

TEST_F(DailyQuestionTest, ARewardThatAnotherDeviceHasCollectedIsNoLongerOffered) {
  _game.Do("do open-card DailyQuestion\nwait for Page/Play\nwait 3");
  const auto event = Service().EventConfig();
  for (int day = 0; day < event->rewards.at(0).Score; ++day) Answer(day, DailyQuestionState::Correct);
  _game.Do("tap Reward1\nwait for \"Collect\"");
  // Reward 0 is the one shown as Reward1. Marking it as claimed while its popup is open must close
  // the popup and take the unlocked state off the page.
  Service().GetProgress()->claimedRewards = {0};
  Service().Save();
  _game.Do("wait for no \"Collect\"\nwait 1\nexpect no Reward1/Unlocked");
}

TEST_F(DailyQuestionTest, AnEndedMonthStaysUntilItsRewardIsClaimed) {
  Service().RegisterOpenEvent();
  const auto event = Service().EventConfig();
  // One answer fewer than the first reward asks for, so nothing may be claimable until this last
  // day is booked.
  const int last = event->rewards.at(0).Score - 1;
  for (int day = 0; day < last; ++day) Answer(day, day % 2 ? DailyQuestionState::Wrong : DailyQuestionState::Correct);
  EXPECT_FALSE(Service().HasUnclaimedRewards());
  // Forty days reach past the end of a month of any length.
  services::CommonHelper::Offsets().DaysOffset = 40;
  // The old event is handed over explicitly, because the answer belongs to the month in which it
  // was asked. It completes the reward and thereby keeps that month current.
  Service().RegisterQuestionAnswered(*event, last, DailyQuestionState::Correct);  // asked before midnight
  ASSERT_EQ(Service().EventConfig(), event);
  EXPECT_FALSE(Service().CanPlayTomorrow());

  // Read before the claim, so the balance expected below is exactly this plus the reward's amount.
  const int coins = economy::CurrencyManager::Instance()->GetBalance(services::CurrencyType::Coins).value();
  Service().ClaimReward(0);
  _game.Do(
      fmt::format("tap \"Collect\"\nwait 5\nexpect balance {} Coins", coins + event->rewards[0].Items.at(0).Amount));
  EXPECT_NE(Service().EventConfig(), event);
}

TEST_F(DailyQuestionTest, TheServerStillListsLastMonthForAnUnclaimedReward) {
  Service().RegisterOpenEvent();
  const auto event = Service().EventConfig();
  for (int day = 0; day < event->rewards.at(0).Score; ++day) Answer(day, DailyQuestionState::Correct);
  const int daysLeft = (event->End() - services::CommonHelper::GetCurrentServerTime().ToLocal()).Days();
  // Five seconds let the answers reach the server. The three extra days lead safely past the
  // month's end even if a part of a day was cut off. After the restart the unclaimed reward has to
  // come back from what was saved.
  _game.Do(fmt::format("wait 5\nskip {} days\nrestart\ndo arrive", daysLeft + 3));
  ASSERT_TRUE(Service().HasUnclaimedRewards());

  Service().ClaimReward(0);
  _game.Do("tap \"Collect\"\nwait 5");
  ASSERT_TRUE(Service().EventConfig());
  // Once the reward is claimed the next month takes over, with a higher event id.
  EXPECT_GT(Service().EventConfig()->eventId, event->eventId);
}

}  // namespace

}  // namespace vexmo::quizzes
