/*
 * Plays levels of the blaster mode from the map to the puzzle and back, and checks what a level
 * costs, what it books and where it leads. OpenMap stores the configuration on the server before
 * the game begins, then waits for the map with its first chapter. From there the walk scripts tap
 * and blast, while the tests look into LevelManager, the bridge and the saved progress. Some tests
 * lay a small board of their own before Begin is tapped, so that the outcome of a move is known.
 */
#include <gmock/gmock.h>

#include "engine/objects/Scenes.h"
#include "engine/sound/AudioMixer.h"
#include "solo/blaster/BlasterModeService.h"
#include "solo/blaster/BlockPuzzleBridge.h"
#include "solo/blaster/scene/LevelManager.h"
#include "solo/blaster/scene/PieceView.h"
#include "tests/support/Pass.h"
#include "tests/support/WholeGame.h"

namespace vexmo::solo {
namespace {

class BlasterLevelTest : public testing::Test {
 protected:
  // An event of this level and a plain one, with a single life and prices that nobody can pay.
  void OpenMap(const char* level) {
    Json config = ParseJson(R"({"enabled": true, "freeTriesCap": 1, "freeTryCooldownInMinutes": 600,
      "RefillEnergyCost": 9000, "continueCost": [9000],
      "events": [{"eventId": 300001, "minVersion": "1.0.0", "startTime": "01/01/2020 00:00:00", "chapters": [{}]}]})");
    // The first event ends an hour from now, so "skip 2 hours" in a test carries the game past its
    // end and into the second one.
    config["events"][0]["endTime"] = (Clock::UtcNow() + TimeSpan::FromHours(1)).ToString("MM/dd/yyyy HH:mm:ss");
    config["events"][0]["chapters"][0]["levels"] = {ParseJson(level), Json::object()};
    // Copied after the levels have been set, so both events hold the same two levels and differ
    // only in id and end.
    config["events"].push_back(config["events"][0]);  // which follows it
    config["events"][1].update({{"eventId", 300002}, {"endTime", "01/01/2099 00:00:00"}});
    _game.server.WithDatabase([&](server::Database& database) {
      database.Run("insert or replace into client_properties values (?, ?)", BlasterModeConfig::key, JsonText(config));
    });
    _game.Do("do begin-at-home\ndo open-card Blaster\nwait for \"Chapter 1/1\"");
  }
  static bool IsPuzzleOpen() { return Scenes::IsLoaded(BlockPuzzleBridge::SceneName); }

  support::WholeGame _game;
};

TEST_F(BlasterLevelTest, TheServerChoosesFileMovesAndStars) {
  // Four star targets are sent, but a level has three, so the 900 is left out. The rows come from
  // the file of level 7 and the three moves from the server.
  OpenMap(R"({"levelNumber": 7, "numMoves": 3, "starTargets": [100, 250, 400, 900]})");
  _game.Do("tap Entries/Play\nwait for Begin");
  const puzzle::Level& level = LevelManager::Instance()->Level();
  EXPECT_EQ(level.rows, puzzle::Level::Load(7)->rows);
  EXPECT_EQ(level.moves, 3);
  EXPECT_THAT(level.stars, testing::ElementsAre(100, 250, 400));
  // Leaving before Begin doesn't use up the life.
  _game.Do("tap Panel/Close\nwait for Entries/Play\nexpect lives 1");
}

TEST_F(BlasterLevelTest, TheFirstBoostersComeOnTopOfThoseBoughtOnAnotherDevice) {
  OpenMap("{}");
  // Both entries hold 5 and the amount is 7, so the two aren't simply summed.
  BlasterModeService::Instance().Progress().boostCount = {{"Hammer", 5}, {"Hammer+1f3a90", 5}};
  _game.Do("tap Entries/Play\nwait for Begin");
  EXPECT_EQ(BlockPuzzleBridge::GetBoostAmount("Hammer"), 7);
}

TEST_F(BlasterLevelTest, AMissingFileLeadsBackToTheMap) {
  OpenMap(R"({"levelNumber": 999})");
  // The error has to be allowed beforehand, as it is logged while the level loads. A level that
  // never began costs no life.
  _game.Do(
      "allow error \"Level couldn't be loaded\"\ntap Entries/Play\ntap Leave\nwait for Entries/Play\nexpect lives 1");
  EXPECT_TRUE(_game.RunUntil([] { return !IsPuzzleOpen(); }));
}

TEST_F(BlasterLevelTest, WithoutCoinsTheShopOpensOverThePuzzleAndOverTheRefill) {
  OpenMap(R"({"numMoves": 1})");
  // One bad blast uses the only move. The 200 coins don't reach for the 9000 of a continue or a
  // refill, so both lead to the shop, and closing it has to bring back what was underneath.
  // Quitting then takes the only life, which is what makes the next Play ask for a refill.
  _game.Do(R"(tap Entries/Play
              tap Begin
              blast badly
              tap "More moves"
              wait for ShopPopup
              tap ShopPopup/Panel/Close
              wait for no ShopPopup
              wait 1
              expect no Entries/Play
              tap Panel/Close
              tap "Quit"
              expect lives 0
              tap Entries/Play
              tap Refill
              wait for ShopPopup
              tap ShopPopup/Panel/Close
              wait for Refill
              expect lives 0
              expect balance 200 Coins)");
  BlasterModeService::Instance().Progress().freeTries = 1;  // as it is when another device has bought them
  // The refill closes by itself once there is a try again, and no coins are taken for it.
  _game.Do("wait for no Refill\nexpect balance 200 Coins");
}

TEST_F(BlasterLevelTest, ALevelEnteredByVideoCostsNoLifeAndItsSilenceEndsWithIt) {
  OpenMap("{}");
  _game.Do("tap Entries/Video\nwait for Begin 30\ntap Begin\nblast badly 1\nwait 1\ntap Pause\ntap Switches/Sound");
  EXPECT_EQ(AudioMixer::Level("soundVolume"), -80);
  _game.Do("tap GiveUp\ntap \"Quit\"\nwait for Entries/Play\nwait 1\nexpect lives 1");
  // The mixer is back at full level on the map although the player's choice is still stored as
  // muted: the switch in the puzzle silences the level and not the rest of the game.
  EXPECT_EQ(AudioMixer::Level("soundVolume"), 0);
  EXPECT_TRUE(BlockPuzzleBridge::SoundMuted());
}

TEST_F(BlasterLevelTest, AWinIsBookedWithItsLastTapAndTheFinalesScore) {
  OpenMap("{}");
  _game.Do("tap Entries/Play\ntap Begin\nblast well");
  // Held by reference, so the later check sees the same entry after the finale. Right after the
  // last tap the booked score is already ahead of the table's, and skipping the finale brings the
  // table up to it.
  const auto& results = BlasterModeService::Instance().Progress().levelProgress;
  ASSERT_EQ(results.size(), 1u);
  EXPECT_GT(results[0].Score, LevelManager::Instance()->Table().Puzzle().Score());
  _game.Do("tap Skip\nwait for Leave");
  EXPECT_EQ(results[0].Score, LevelManager::Instance()->Table().Puzzle().Score());
}

TEST_F(BlasterLevelTest, ABoosterThatWinsIsSpent) {
  OpenMap("{}");
  _game.Do("reach blaster 1 2\ntap Entries/Play\nwait for Begin");
  // One red is wanted and the board is all red, so a single blow of the hammer wins. The booster
  // has to be taken off even though the level ends with that blow.
  LevelManager::Instance()->Table().Lay(
      {.rows = {"rrr", "rrr", "rrr"}, .colours = 5, .moves = 9, .targets = {{puzzle::Kind::Red, 1}}}, 1);
  _game.Do("tap Begin\nwait 3\ntap Hammer\ntap Board\nwait for Leave 40");
  EXPECT_EQ(BlockPuzzleBridge::GetBoostAmount("Hammer"), 1);
}

TEST_F(BlasterLevelTest, ABoardWithoutAMoveIsDealtAgain) {
  OpenMap("{}");
  _game.Do("tap Entries/Play\nwait for Begin");
  PuzzleTable& table = LevelManager::Instance()->Table();
  // The two reds are the only group, so the first blast leaves a board without a move. The balloon
  // target keeps that blast from winning the level.
  table.Lay({.rows = {"rr", "XX", "yb"}, .colours = 5, .moves = 9, .targets = {{puzzle::Kind::Balloon, 1}}}, 1);
  _game.Do("tap Begin\nblast badly 1\nwait for \"No groups left. Here come new blocks!\"\nblast badly 1");
  // Two blasts of nine moves leave 7, so dealing again costs none.
  EXPECT_EQ(table.Puzzle().Moves(), 7);
}

TEST_F(BlasterLevelTest, ALevelOutlastsItsEventAndThenLeadsHome) {
  OpenMap("{}");
  _game.Do(
      "tap Entries/Play\ntap Begin\nblast well 1\nskip 2 hours\nblast well\ntap Skip\nwait for Leave\nexpect no Next");
  // Checked before Leave, while the progress still belongs to the old event. Once the level is
  // left, the second event takes over with its own progress and begins at level 1.
  EXPECT_EQ(BlasterModeService::Instance().Progress().levelProgress.size(), 1u);
  _game.Do("tap Leave\ntap \"New game\"");
  EXPECT_FALSE(IsPuzzleOpen());
  EXPECT_EQ(BlasterModeService::Instance().GetEventId(), 300002);
  EXPECT_EQ(BlasterModeService::Instance().GetCurrentAggregatedLevel(), 1) << "the win was the old event's";
}

TEST_F(BlasterLevelTest, ABrokenVideoLeavesTheOfferAndNoRefillIsSoldAfterTheEnd) {
  OpenMap(R"({"numMoves": 1})");
  // With 9200 coins the refill could be paid. An unchanged balance therefore shows that nothing
  // was sold when the event ended under the open popup, and not that the money was short.
  _game.Do(R"(win 9000 Coins
              tap Entries/Play
              tap Begin
              blast badly
              wait for Panel/Video
              ads broken
              tap Panel/Video
              wait 3
              expect "Out of moves"
              tap Panel/Close
              tap "Try again"
              wait for Refill
              skip 2 hours
              wait for no Refill
              expect balance 9200 Coins
              tap "Try again"
              tap "New game")");
}

TEST_F(BlasterLevelTest, TellsItsStatesInOrder) {
  OpenMap(R"({"numMoves": 1})");
  _game.Do("tap Entries/Play\nwait for Begin");
  std::vector<GameState> states;
  // Added while Begin is still waiting, so the list starts with what the tap sets off. The single
  // move is gone after one blast, which gives Prefailed, and turning down the offer makes it
  // GameOver.
  LevelManager::Instance()->OnGamestateChanged.Add([&](GameState state) { states.push_back(state); });
  _game.Do("tap Begin\nblast badly\nwait for \"Out of moves\"\ntap Panel/Close\nwait for \"Nearly!\"");
  using enum GameState;
  EXPECT_THAT(states, testing::ElementsAre(CameraAnimation, PrepareTutorial, Tutorial, SwitchTutorial, Playing,
                                           Prefailed, GameOver));
}

TEST(PieceView, LandsUprightThoughItWasShakenOnItsWay) {
  ManualClock clock;
  Clock::Use(&clock);
  auto& piece = *Instantiate(Templates::Named("PuzzlePiece")).GetComponent<PieceView>();
  // A reference, so each check reads the turn of that moment. The last one compares with an exact
  // zero: a small remainder of the shaking would leave the block crooked for good.
  const Vector3& turn = piece.Object().Find("Body")->Transform.Rotation;
  piece.Transform().AnchoredPosition.y = 1000;
  piece.FallTo(0);
  support::Pass(clock, 0.4, 0.02);
  piece.Shake();
  support::Pass(clock, 0.04, 0.02);
  EXPECT_NE(turn, Vector3());
  support::Pass(clock, 1, 0.02);
  EXPECT_EQ(turn, Vector3());
}

}  // namespace
}  // namespace vexmo::solo
