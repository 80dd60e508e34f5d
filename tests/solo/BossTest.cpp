/*
 * Checks the opponent that a single mode level makes up from its ratios, and the handicap after
 * losses. Level builds the game data, and with it the boss's answers, from three numbers. The
 * scores are random within bounds, so they are drawn many times from a fixed seed.
 */
#include <gmock/gmock.h>

#include "engine/core/Random.h"
#include "solo/single/SingleModeGameData.h"

namespace vexmo::solo {

namespace {

SingleModeGameData Level(int questions, float correctRatio, float timeRatio) {
  SingleModeLevelConfig level;
  level.questionCount = questions;
  level.bossCorrectRatio = correctRatio;
  level.bossTimeRatio = timeRatio;
  return {1, level, {}, 1};
}

TEST(Boss, ScoresAsItsRatiosSay) {
  const struct {
    // An answer brings at most 20 points, so ten questions end at 200. Ratios above 1 act like
    // full ones, as 3 and 2 give exactly 200, and ratios of 0 still leave the boss some points.
    float correct, time;
    int least, most, mostScoring;
  } cases[] = {{0.6f, 0.5f, 58, 63, 6}, {1, 1, 191, 200, 10}, {0, 0, 15, 76, 6}, {3, 2, 200, 200, 10}};
  Random::Seed(1);
  for (const auto& each : cases)
    for (int round = 0; round < 50; ++round) {
      const SingleModeGamePlayerData boss = Level(10, each.correct, each.time).Opponents.at(0);
      EXPECT_THAT(boss.GetFinalScore(), testing::AllOf(testing::Ge(each.least), testing::Le(each.most)));
      EXPECT_LE(std::ranges::count_if(boss.AnswerData, [](const auto& answer) { return answer->correct; }),
                each.mostScoring);
      for (const auto& answer : boss.AnswerData) EXPECT_LE(answer->score, 20);
    }
}

TEST(Boss, ATieGoesToThePlayerAndNoAnswerCountsNothing) {
  // The boss gets both answers right at full speed, 2 times 20. The player's open question counts
  // 0, so 20 against 40 is no win yet, and 40 against 40 is one.
  SingleModeGameData data = Level(2, 1, 2);
  data.SetLocalPlayerScoreForQuestion(0, {.score = 20});
  EXPECT_EQ(data.GetPositionForLocalPlayerForQuestion(0), 1);
  EXPECT_EQ(data.GetscoreString(), "20   -   40");
  EXPECT_FALSE(data.DidPlayerWinAgainstBoss());
  data.SetLocalPlayerScoreForQuestion(1, {.score = 20});
  EXPECT_TRUE(data.DidPlayerWinAgainstBoss());
}

TEST(Handicap, GrowsWithTheLossesInARow) {
  // The handicap starts at the second loss with the first factor, the third loss takes the next,
  // and from there the last one stays. An empty list means no handicap, a factor of 1.
  for (const auto& [losses, factor] : {std::pair{1, 1.f}, {2, 0.75f}, {3, 0.5f}, {9, 0.5f}})
    EXPECT_EQ(SingleModeGameData::GetHandicap(losses, 2, {0.75f, 0.5f}), factor);
  EXPECT_EQ(SingleModeGameData::GetHandicap(9, 2, {}), 1);
}

}  // namespace

}  // namespace vexmo::solo
