/*
 * Checks the puzzle's rules on small boards drawn as rows of letters, then lets a bot play the
 * real levels. PuzzleOf makes a Puzzle of the rows, Tap and Use answer with the steps they caused,
 * and the tests compare those steps or the board, moves and score left behind. An empty answer
 * means that nothing happened.
 */
#include <gmock/gmock.h>

#include "solo/blaster/puzzle/Hint.h"

namespace vexmo::solo::puzzle {
namespace {

using Rows = std::vector<std::string>;

// The default of 99 violets is out of reach on these boards, so none is won by accident. The fixed
// seed repeats the same arrivals in each run.
Puzzle PuzzleOf(Rows rows, Target target = {Kind::Violet, 99}, int moves = 5) {
  return Puzzle({.rows = std::move(rows), .moves = moves, .targets = {target}}, 1);
}

// A ! for every piece that the step takes away, a 1 for one that it only damages.
Rows DamageOf(const Step& step, Rows rows) {
  // A Cell is written column first, but the rows are indexed row first.
  for (const Hit& hit : step.hits) rows[hit.cell.row][hit.cell.column] = hit.IsGone() ? '!' : '1';
  return rows;
}

TEST(PuzzleRules, ATapTakesWhatItShould) {
  const struct {
    const char* what;
    Cell tap;
    Rows before, after;
  } cases[] = {
      {"a group, but not across a corner", {0, 0}, {"rrb", "brb", "ryr"}, {"!!b", "b!b", "ryr"}},
      {"what stands beside a group, once", {0, 0}, {"rrob", "rXbx", "cyby"}, {"!!!b", "!1bx", "cyby"}},
      {"a rocket, over holes and crowns", {0, 0}, {"-#cXb", "rybry"}, {"!#c1!", "rybry"}},
      {"a bomb that a rocket reaches", {0, 0}, {"-r*by", "ybryb", "rybry"}, {"!!!!!", "y!!!b", "rybry"}},
      {"two rockets cross", {1, 1}, {"rybr", "y--b", "bryr"}, {"r!br", "!!!!", "b!yr"}},
      {"a rocket with a bomb", {0, 0}, {"-*ry", "rybr", "ybry", "bryb"}, {"!!!!", "!!!!", "!!ry", "!!yb"}},
      {"two bombs", {0, 0}, {"**ryb", "rybry"}, {"!!!!b", "!!!!y"}},
  };
  for (const auto& [what, tap, before, after] : cases) {
    Puzzle puzzle = PuzzleOf(before);
    // Only the first step is compared. In the second case X touches two pieces of the group yet is
    // hit once and stays, hence its 1.
    EXPECT_EQ(DamageOf(puzzle.Tap(tap).at(0), before), after) << what;
    EXPECT_EQ(puzzle.Moves(), 4) << what;
  }
}

TEST(PuzzleRules, WhatIsNoMoveCostsNone) {
  Puzzle puzzle = PuzzleOf({"rry", "xo#"}, {Kind::Violet, 99}, 1);
  // A lone piece, a crate, an o, a hole and two places off the board. The puzzle has one move, so
  // the Tap below would fail if any of these or the hammer had spent it.
  for (const Cell cell : {Cell{2, 0}, {0, 1}, {1, 1}, {2, 1}, {-1, 0}, {0, 7}}) EXPECT_TRUE(puzzle.Tap(cell).empty());
  EXPECT_TRUE(puzzle.Use(Boost::Hammer, {2, 1}).empty());
  EXPECT_FALSE(puzzle.Use(Boost::Hammer, {2, 0}).empty());
  EXPECT_FALSE(puzzle.Tap({0, 0}).empty());
  puzzle.Deal();
  EXPECT_FALSE(Hint(puzzle)) << "the only move is spent";
}

TEST(PuzzleRules, LargeGroupsLeaveBonusPiecesAndAPinwheelClearsItsColour) {
  // Five alike leave a rocket, seven a bomb and nine a pinwheel where the tap was; four, further
  // down, leave nothing.
  for (const auto& [row, isRocket, kind] : {std::tuple{"bbbbbyryr", true, Kind::Empty},
                                            {"bbbbbbbyr", false, Kind::Bomb},
                                            {"bbbbbbbbb", false, Kind::Pinwheel}}) {
    Puzzle puzzle = PuzzleOf({row});
    puzzle.Tap({2, 0});
    const Piece left = puzzle.Board().At({2, 0});
    EXPECT_TRUE(isRocket ? left.IsRocket() : left.kind == kind) << row;
  }
  EXPECT_TRUE(PuzzleOf({"bbbby"}).Tap({0, 0}).at(0).arrivals.empty());

  Puzzle puzzle = PuzzleOf({"ggggggggg", "ryryryryr", "ygrygrygr"});
  puzzle.Tap({0, 0});
  // A copy, since the next Tap changes the board. Each green on it must be hit exactly once and
  // the other blocks not at all.
  const Board before = puzzle.Board();
  const Step step = puzzle.Tap({0, 0}).at(0);
  for (const Cell cell : before.Blocks())
    EXPECT_EQ(std::ranges::count(step.hits, cell, &Hit::cell), before.At(cell).kind == Kind::Green);
}

TEST(PuzzleRules, PiecesFallThroughHolesAndRestOnCrates) {
  Puzzle puzzle = PuzzleOf({"yb", "#x", "by", "rr"});
  // In column 0, b falls to row 3 and y passes the hole to row 2. In column 1, y falls to row 3
  // but the crate holds b up, so row 2 stays empty.
  puzzle.Tap({0, 3});
  const Board& board = puzzle.Board();
  EXPECT_EQ(board.At({0, 3}).kind, Kind::Blue);
  EXPECT_EQ(board.At({0, 2}).kind, Kind::Yellow);
  EXPECT_TRUE(board.At({0, 0}).IsBlock());
  EXPECT_EQ(board.At({1, 2}).kind, Kind::Empty);
  EXPECT_EQ(board.At({1, 1}).kind, Kind::Crate);
}

TEST(PuzzleRules, CrownsLeaveAtTheBottomAndSpareMovesBecomePoints) {
  Puzzle puzzle = PuzzleOf({"cb", "cy", "rr", "#b"}, {Kind::Crown, 2});
  EXPECT_EQ(puzzle.Tap({0, 2}).size(), 3u) << "the group, and a crown after the other";
  EXPECT_TRUE(puzzle.IsWon());

  const int score = puzzle.Score();
  while (!puzzle.CashInMove().empty()) continue;
  EXPECT_EQ(puzzle.Score(), score + 4 * Puzzle::PointsForSpareMove);
  puzzle.SetOffBonuses();
  EXPECT_TRUE(puzzle.SetOffBonuses().empty()) << "none is left";
}

TEST(PuzzleRules, ADealAlwaysLeavesAMove) {
  for (const Rows& rows : {Rows{"ry", "by"}, {"r#y", "#b#"}, {"oo", "oo"}}) {
    Puzzle puzzle = PuzzleOf(rows);
    // The check comes before the first Deal, so the board as built needs a move too.
    for (int deal = 0; deal < 20; ++deal, puzzle.Deal()) ASSERT_TRUE(puzzle.Board().HasMove()) << rows[0];
  }
}

TEST(PuzzleRules, StarsCountTheThresholdsReached) {
  const Level level{.stars = {100, 250, 400}};
  for (const auto& [score, stars] : {std::pair{99, 0}, {250, 2}, {400, 3}}) EXPECT_EQ(level.StarsFor(score), stars);
}

// Follows the hints, without boosters. The stars of a win, or 0.
int BotPlays(const Level& level, unsigned seed) {
  Puzzle puzzle(level, seed);
  while (!puzzle.IsWon() && puzzle.Moves() > 0) {
    if (!puzzle.Board().HasMove()) puzzle.Deal();
    // Without a move on the board there would be no hint to take the value of, hence the Deal
    // before.
    puzzle.Tap(Hint(puzzle).value());
  }
  if (!puzzle.IsWon()) return 0;
  while (!puzzle.CashInMove().empty()) continue;
  puzzle.SetOffBonuses();
  return level.StarsFor(puzzle.Score());
}

TEST(PuzzleLevels, ABotWinsEachMostTimesAndTheFirstNearlyAlways) {
  constexpr unsigned seeds = 10;
  int number = 1;
  for (; const auto level = Level::Load(number); ++number) {
    const int wanted = number <= 3 ? 9 : 5;
    int wins = 0;
    for (unsigned seed = 0; seed < seeds && wins < wanted; ++seed) wins += BotPlays(*level, seed) > 0;
    EXPECT_EQ(wins, wanted) << "level " << number;
  }
  // The number is one past the last level loaded, so at least 24 must exist.
  EXPECT_GT(number, 24);
}

}  // namespace
}  // namespace vexmo::solo::puzzle
