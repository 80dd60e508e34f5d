/*
 * Checks how question games order their questions, merge their settings, count points and charge
 * for a run. The first cases call the rules directly. The others play "True or false" in the whole
 * game, change the open event's configuration or the time between two scripts, and then look at
 * energy, coins and the view shown.
 */
#include <gtest/gtest.h>

#include "events/energy/EnergyController.h"
#include "events/framework/GameEventService.h"
#include "events/modes/RunRules.h"
#include "events/modes/streak/QuestionStreakGameController.h"
#include "tests/support/WholeGame.h"

namespace vexmo::events {
namespace {

// The ids are the places from easy to hard; they arrive the other way round.
std::vector<int> Order(int received, int runLength) {
  questions::QuestionList all;
  // The statistic falls as the id grows, from 90 for the easiest. Going down through the ids hands
  // over the hardest first, so an order from easy to hard must come from the sorting.
  for (int id = received - 1; id >= 0; --id)
    all.push_back({.id = id, .questionStatistics = questions::QuestionStatisticsDataModel{90 - id}});
  std::vector<int> ids;
  for (const auto& question : QuestionStreakGameController::GetSortedQuestionsWithSwapBuffer(all, runLength))
    ids.push_back(int(question.id));
  std::sort(ids.begin() + runLength, ids.end());  // the buffer is shuffled
  return ids;
}

TEST(GameModes, AStreakGetsHarderAndKeepsTheRestForContinues) {
  // The run takes the questions at i * received / runLength, rounded down. With 10 for 7 that
  // skips 3, 6 and 9, which become the buffer. With 5 for 8 some come twice and nothing is left
  // over.
  EXPECT_EQ(Order(10, 7), (std::vector{0, 1, 2, 4, 5, 7, 8, 3, 6, 9}));
  EXPECT_EQ(Order(5, 8), (std::vector{0, 0, 1, 1, 2, 3, 3, 4}));
}

TEST(GameModes, ALevelTakesFromTheEventOnlyWhatItLeavesOut) {
  GlobalGameModeConfig global{.Custom = "{}"};
  global.StandardQuestionParams = {.QuestionIds = std::vector<std::string>{"1"},
                                   .MaxQuestions = std::vector{10},
                                   .QuestionsToFetch = std::vector{14}};
  LevelConfig own;
  // An empty list counts as given and stays empty, while a value that isn't set is taken from the
  // event.
  own.QuestionParams = {.MaxQuestions = std::vector{5}, .QuestionsToFetch = std::vector<int>()};

  const LevelConfig level = QuestionGameController::CreateLevelConfig(global, own);
  EXPECT_EQ(level.Custom, "{}");
  EXPECT_EQ(level.QuestionParams.QuestionIds, std::vector<std::string>{"1"});
  EXPECT_EQ(level.QuestionParams.MaxQuestions, std::vector{5});
  EXPECT_EQ(level.QuestionParams.QuestionsToFetch, std::vector<int>());
  EXPECT_FALSE(level.QuestionParams.MinDifficulties);
}

TEST(GameModes, TimeLeftIsRoundedUp) {
  // A quarter of the time left adds 50 * 0.25 = 12.5, and 112.5 becomes 113.
  for (const auto& [timeLeft, score] : {std::pair{0.5f, 125}, {0.25f, 113}, {0.f, 100}})
    EXPECT_EQ(TimeBasedScore({.BaseScore = 100, .TimeCoefficient = 50}, timeLeft), score);
}

TEST(GameModes, NoStatementsCostNothingAndTooFewShortenTheRun) {
  support::WholeGame game;
  game.Do("do begin-at-home\nend event vudured\ndo open-event \"True or false\"\nwait for Meters/First");
  const auto event = GameEventService::Instance().CurrentEventData();
  FetchQuestionParams& params = *event->CustomData().GlobalGameModeConfig.StandardQuestionParams;

  // Asking for 0 questions makes the fetch fail on the first try and on the retry. Neither may
  // cost energy.
  params.QuestionsToFetch->front() = 0;
  game.Do(R"(allow error "Couldn't fetch questions"
             tap "Play"
             tap TryAgain
             wait 2
             wait for TryAgain
             tap Panel/Close
             wait for Meters/First
             expect energy 3)");
  auto& energy = *GameEventService::Instance().EnergyController();
  // With the energy gone the entry would be paid in coins, so the same failure must leave the 200
  // untouched.
  for (int entry = 0; entry < 3; ++entry) energy.UseEnergy();
  game.Do("wait 1\ntap \"Play\"\nwait for TryAgain\ntap Panel/Close\nwait for Meters/First\nwait 2");
  game.Do("expect energy 0\nexpect balance 200 Coins");
  energy.ReimburseEnergy();

  params.QuestionsToFetch->front() = 2;
  game.Do("tap \"Play\"\nswipe right\nswipe right\nwait for \"You won!\"\npress back\nwait for \"Collect\"");
}

TEST(GameModes, ARunForAVideoLeavesTheEnergyAsItWas) {
  support::WholeGame game;
  game.Do("do begin-at-home\nend event vudured\ndo open-event \"True or false\"\nwait for Meters/First");
  auto& energy = *GameEventService::Instance().EnergyController();
  // This starts the hour for the next energy. After 50 minutes less than 10 remain, and the run
  // for a video may neither spend energy nor restart that hour.
  energy.UseEnergy();
  game.Do("skip 50 minutes\ntap \"Watch & play\"\nwait for HouseAd\nwait for no HouseAd\nswipe wrong");
  EXPECT_EQ(energy.Energy(), 2);
  EXPECT_LT(energy.GetTimeUntilNextEnergy(), TimeSpan::FromMinutes(10));
}

TEST(GameModes, ATargetScoreWinsEarlyAndTheEventsEndCutsARunShort) {
  support::WholeGame game;
  game.Do("do begin-at-home\ndo open-event \"True or false\"\nwait for Meters/First");
  const auto event = GameEventService::Instance().CurrentEventData();
  // A right answer gives 10, so the second passes 15 and wins at once. The meter then counts the
  // full 20, not 15.
  event->CustomData().GlobalGameModeConfig.Custom = R"({"BaseScore": 10, "MaxScore": 15})";
  game.Do(
      "tap \"Play\"\nswipe right\nwait for \"10/15\"\nswipe right\nwait for \"You won!\"\npress back\nwait for "
      "\"20/40\"");

  game.Do("tap \"Play\"\nwait for Countdown");
  // The minutes are cut to a whole number, so one more makes sure that the end is passed.
  game.Do(fmt::format("skip {} minutes\nwait for no EventMainView", int(event->GetRemaining().TotalMinutes()) + 1));
  EXPECT_FALSE(GameEventService::Instance().CurrentEventData());
}

TEST(GameModes, NoRetryIsSoldOnceTheEventIsOver) {
  support::WholeGame game;
  game.Do("do begin-at-home\ndo open-event \"True or false\"\ntap \"Play\"\nswipe wrong\nwait for \"Continue\"");
  // Taken while the retry is on offer, so that the skip below ends the event before Continue is
  // tapped.
  const auto left = GameEventService::Instance().CurrentEventData()->GetRemaining();
  game.Do(fmt::format("wait 2\nskip {} minutes\ntap \"Continue\"\nwait for no EventMainView\nexpect balance 200 Coins",
                      int(left.TotalMinutes()) + 1));
}

}  // namespace
}  // namespace vexmo::events
