/*
 * Checks the rules of the party mode without a server: places, bonuses, scores, levels,
 * matchmaking tiers and the rows of the leaderboard. PartyOf builds an event around a hand-made
 * room whose player states are given as text, and BecomePlayer decides whose view is taken.
 * Settings and saved scores are shared objects that the code under test looks up itself, so a test
 * sets them before it calls.
 */
#include <gmock/gmock.h>

#include "backend/settings/SettingsPersistedData.h"
#include "party/leaderboard/PartyEventLeaderboardData.h"
#include "party/model/ArenaMatchmakingHelper.h"
#include "party/model/PartyCompletedContext.h"
#include "party/model/PartyEventBackend.h"
#include "party/model/PartyEventData.h"
#include "party/model/PartyProgressionManager.h"
#include "party/model/PartyScoreHelper.h"
#include "party/model/PartyStorage.h"
#include "tests/support/GameClient.h"
#include "tests/support/HandMadeRoom.h"

namespace vexmo::party {

namespace {

using support::HandMadeRoom;

class PartyModelTest : public testing::Test {
 protected:
  // Replaces all the properties, not just this one, so what an earlier call set is gone.
  static void SetProperty(const std::string& key, const std::string& json) {
    Assets::Named<backend::SettingsPersistedData>("SettingsData")
        .Set(backend::SettingsData{.Properties = {{key, json}}});
  }
  PartyEventData PartyOf(const std::vector<std::string>& states) {
    PartyConfig config{.Category = {.id = "3"}};
    // The ranges are zero-based and include both ends: places 1 to 3, 4 to 10 and 11 to 50.
    config.Template.Rewards = {{{}, 0, 2}, {{}, 3, 9}, {{}, 10, 49}};
    config.Common.RoundBonus = {50, 30, 20, 10, 5};
    PartyEventData party(config, std::make_shared<PartyStorage>());
    party.SetRoom(std::make_shared<PartyModeRoom>(_rooms, std::make_shared<HandMadeRoom>(states)));
    return party;
  }

  support::GameClient _game{"http://127.0.0.1:1/api/", "Ada", {{"commonMethods", "CommonMethods"}}};
  // Takes its queue and cache from _game and so has to be declared after it.
  multiplayer::MultiplayerMethods _rooms{_game.hub.QueueExecutor(), _game.hub.CorvelCache()};
};

TEST_F(PartyModelTest, EqualScoresShareAPlaceAndABrokenStateIsLeftOut) {
  auto states = HandMadeRoom::WithScores({200, 500, 300, 500});
  states.push_back("{broken");
  // Positions count from 0. Players 2 and 4 share the lead with 500, so player 3 has two people
  // ahead and stands at 2. Player 5, whose state cannot be read, comes after the four valid ones.
  for (const auto& [player, position] : {std::pair{2, 0}, {4, 0}, {3, 2}, {1, 3}, {5, 4}}) {
    support::BecomePlayer(player);
    EXPECT_EQ(PartyOf(states).GetCurrentPositionInEvent(), position) << "player " << player;
  }
}

TEST_F(PartyModelTest, WhatWasWonInAnotherLanguageIsClaimedInThisOne) {
  const auto room = std::make_shared<PartyModeRoom>(
      _rooms, std::make_shared<HandMadeRoom>(std::vector<std::string>(), Json{{"eventId", "h10n5-fi_FI-mm_1"}}));
  const auto isFound = [&](const std::string& instance, double endsInHours) {
    PartyConfig config{.Category = {.id = "3"}};
    config.Happening.HappeningsInstanceId = instance;
    config.Happening.EndDate = Clock::UtcNow().AddHours(endsInHours);
    return PartyEventBackend::FindRoom({config, std::make_shared<PartyStorage>()}, {room}) != nullptr;
  };
  EXPECT_TRUE(isFound("h10n5", -1));
  EXPECT_FALSE(isFound("h10n5", 1)) << "players of one language share a running party";
  EXPECT_FALSE(isFound("h10n6", -1));
}

TEST_F(PartyModelTest, EmptySeatsTakeTheBestBonuses) {
  support::BecomePlayer(1);
  // There are five bonuses. A lone player leaves four seats empty, which use up 50, 30, 20 and 10,
  // so 5 remains; three players leave two empty and the first gets 20. Nine players leave none, so
  // the best bonus is free.
  for (const auto& [players, bonus] : {std::pair{1, 5}, {3, 20}, {9, 50}}) {
    // The parentheses matter: they make a list of that many zeros, where braces would make a list
    // of two numbers.
    PartyEventData party = PartyOf(HandMadeRoom::WithScores(std::vector(players, 0)));
    party.StartNewGame();
    EXPECT_EQ(party.GetBonusForPosition(1), bonus);
  }
}

TEST(PartyScoreHelper, AnOpponentScoresAsUsualWhateverTheirDeviceWrote) {
  const struct {
    float correctRatio, timeRatio;
    int least, most;
  } cases[] = {{0.5f, 0.5f, 29, 32}, {1, 1, 115, 120}, {1e30f, 1e30f, 115, 120}, {-3, NAN, 9, 46}};
  // Six questions of at most 20 points cap the total at 120. Huge ratios must land in the same
  // range as 1, and NaN must give a usable score too, though it fails every ordered comparison and
  // so slips through a plain clamp. Fifty rounds per case test the range rather than one result.
  for (const auto& each : cases)
    for (int round = 0; round < 50; ++round) {
      const PartyGamePlayerData opponent(
          PartyScoreHelper::CreateOpponentGameWithSkill(6, each.correctRatio, each.timeRatio, 20));
      ASSERT_EQ(opponent.GetQuestionCount(), 6);
      ASSERT_THAT(opponent.GetFinalScore(), testing::AllOf(testing::Ge(each.least), testing::Le(each.most)));
      for (int question = 0; question < 6; ++question) ASSERT_LE(opponent.GetScoreForQuestion(question), 20);
    }
}

TEST(PartyPlayerState, ARoundMovesTheRunningMeans) {
  PartyPlayerState state{.Score = 300, .CorrectRatio = 0.5f, .TimeRatio = 0.4f, .Attempts = 2};
  // The earlier correct ratio counts for two attempts: (2 * 0.5 + 1) / 3 is two thirds. The time
  // ratio is expected halfway between 0.4 and 0.7.
  state.GameCompleted(120, 1, 0.7f);
  EXPECT_EQ(state.Score, 420);
  EXPECT_FLOAT_EQ(state.CorrectRatio, 2.f / 3);
  EXPECT_FLOAT_EQ(state.TimeRatio, 0.55f);
}

TEST_F(PartyModelTest, ALevelIsPassedOnlyBeyondItsRequirement) {
  const std::string curve = R"({"MainFirstLevelXp": 100, "MainAdditionalXpRequirementPerLevel": 50})";
  const struct {
    std::string config;
    float progress;
    int xp, level;
    float newProgress;
  } cases[] = {{curve, 0.5f, 80, 1, 0.2f}, {curve, 0, 100, 0, 1}, {curve, 0, 1000, 4, 1}, {"{}", 0, 1500, 1, 0.5f}};
  for (const auto& each : cases) {
    SetProperty("PartyMode", each.config);
    auto progression = account::PartyProgressionDataMain::MakeMain();
    progression.LevelProgress = each.progress;
    const PartyXPChangeData change = PartyProgressionManager::ProgressMain(progression, each.xp);
    EXPECT_EQ(change.newLevel, each.level);
    EXPECT_FLOAT_EQ(change.newLevelProgress, each.newProgress);
  }
}

TEST_F(PartyModelTest, TheTierFollowsTheLastScores) {
  // A reference into the saved state, so assigning to it changes what the helper reads.
  auto& scores = Assets::Named<account::VexmoPersistedUserState>("PrivateState").UserDataState().arenaEventScores;
  SetProperty(
      "GameBalance",
      R"({"ArenaMatchmaking": true, "ArenaMatchmakingLevels": [0, 1000, 2000], "ArenaMatchmakingEventsToCount": 3})");
  // The last three average 983, just short of the 1000 level; the old 9000 would have lifted them
  // over it.
  scores = {9000, 1200, 800, 950};
  EXPECT_EQ(ArenaMatchmakingHelper::GetArenaTierID(), "");
  // Two scores are fewer than the three to count, yet their average of 2750 reaches the 2000
  // level. Divided by three they would miss it.
  scores = {3000, 2500};
  EXPECT_EQ(ArenaMatchmakingHelper::GetArenaTierID(), "-mm_2");
  // The scores are still high, but the switch is no longer among the properties, so there is no
  // tier.
  SetProperty("GameBalance", R"({"ArenaMatchmakingLevels": [0, 1000]})");
  EXPECT_EQ(ArenaMatchmakingHelper::GetArenaTierID(), "");
}

TEST_F(PartyModelTest, TheResultTellsOfTheFirstRuleThatHolds) {
  using enum PartyCompletedContext::ContextType;
  // Several cases meet more than one rule, and the order decides. From 4 to 0 also enters a better
  // tier, but reaching first place wins. From 12 to 11 is a climb of one, but 11 is two places
  // from the tier that ends at 9, so being close wins.
  const std::tuple<int, int, PartyCompletedContext::ContextType> cases[] = {{4, 0, JustReachedFirstPosition},
                                                                            {0, 0, FirstPosition},
                                                                            {12, 5, NewRewardTier},
                                                                            {40, 20, ClimbedWow},
                                                                            {21, 20, ClimbedLow},
                                                                            {26, 20, ClimbedMedium},
                                                                            {30, 20, ClimbedHigh},
                                                                            {20, 20, NoClimbButOk},
                                                                            {3, 3, CloseToNextReward},
                                                                            {15, 15, NoClimbButOk},
                                                                            {12, 11, CloseToNextReward}};
  const PartyEventData party = PartyOf({});
  for (const auto& [before, after, type] : cases) {
    // The new position comes first here, the reverse of the table. The values are static and
    // outlast the loop, so GetText below speaks of the last case.
    PartyCompletedContext::SetValues(after, before, party);
    EXPECT_EQ(PartyCompletedContext::GetContextType(), type) << before << " to " << after;
  }
  EXPECT_THAT(PartyCompletedContext::GetText(), testing::HasSubstr("2"));
}

TEST_F(PartyModelTest, ALeaderboardHasRewardsBetweenItsEntries) {
  support::BecomePlayer(5);
  const auto players = PartyOf(HandMadeRoom::WithScores({50, 40, 40, 30, 20})).GetAllParticipantsSorted();
  // Writes the board as one line of text: each entry as its place, with a star if it carries a
  // reward, and each sub-header as a bar.
  const auto rowsOf = [&](const std::vector<PartyRewardBundle>& rewards, int forced, bool subHeaders) {
    const PartyEventLeaderboardData board(false, {players.begin(), players.end()}, rewards, forced, nullptr,
                                          subHeaders);
    std::string text;
    for (const auto& row : board.Items()) {
      const auto entry = std::dynamic_pointer_cast<PartyLeaderboardEntryCellData>(row);
      text += entry ? fmt::format("{}{} ", entry->Position(), entry->Reward() ? "*" : "") : "| ";
    }
    return text + fmt::format("me {}", board.GetMergedIndexForLocalUser());
  };
  const std::vector<PartyRewardBundle> rewards{{{}, 0, 0}, {{}, 1, 1}, {{}, 2, 2}, {{}, 3, 9}, {{}, 10, 49}};
  // The range from 3 to 9 becomes a sub-header in row 3, which pushes the player's entry 4 to row
  // 5. The range from 10 begins beyond the five entries and adds none.
  EXPECT_EQ(rowsOf(rewards, -1, true), "1* 2* 2* | 4 5 me 5");
  // Without sub-headers the rewards of the wider range go to the entries themselves, so all five
  // get a star.
  EXPECT_EQ(rowsOf(rewards, 2, false), "1* 2* 3* 4* 5* me 2");
  // A forced index beyond the end leaves the player in last place.
  EXPECT_EQ(rowsOf({}, 99, true), "1 2 2 4 5 me 4");
}

}  // namespace

}  // namespace vexmo::party
