/*
 * Finds a good tap by playing one from each group on a copy of the puzzle and rating the position
 * that results. The real puzzle stays untouched, and the rating weighs victory, score, missing
 * targets and what is left on the board.
 */
#include "solo/blaster/puzzle/Hint.h"

#include <cmath>
#include <set>

namespace vexmo::solo::puzzle {

namespace {

int WorthOf(const Piece& piece, Cell cell) {
  if (piece.IsRocket()) return 20;
  switch (piece.kind) {
    case Kind::Bomb:
      return 30;
    case Kind::Pinwheel:
      return 45;
    case Kind::Crate:
      return -10 * piece.strength;
    case Kind::Crown:
      // In row 0 a crown costs 180, in row 8 only 20, so each row it sinks gains 20.
      return -20 * (Level::LongestSide - cell.row);
    default:
      return 0;
  }
}

int WorthOf(const Puzzle& puzzle) {
  constexpr int victory = 10000;
  int worth = (puzzle.IsWon() ? victory : 0) + puzzle.Score() / 15;
  // The root makes late progress worth more: going from 10 to 9 saves 14, from 1 to 0 saves 56.
  for (const Target& target : puzzle.Targets())  // the last ones are the hardest to reach
    worth -= 6 * target.count + int(50 * std::sqrt(target.count));
  for (const Cell cell : puzzle.Board().Cells()) worth += WorthOf(puzzle.Board().At(cell), cell);
  return worth;
}

}  // namespace

std::optional<Cell> Hint(const Puzzle& puzzle) {
  const Board& board = puzzle.Board();
  std::optional<Cell> best;
  int bestWorth = 0;
  std::set<Cell> tried;
  for (const Cell cell : board.Cells()) {
    if (tried.contains(cell) || !board.CanTap(cell)) continue;
    // One tap stands for the whole group, though a bonus piece would land on the tapped cell.
    for (const Cell member : board.GroupAt(cell)) tried.insert(member);
    Puzzle after = puzzle;
    if (after.Tap(cell).empty()) continue;
    // A tap low down stirs more of the board.
    if (const int worth = WorthOf(after) + 2 * cell.row; !best || worth >= bestWorth) {
      best = cell;
      bestWorth = worth;
    }
  }
  return best;
}

}  // namespace vexmo::solo::puzzle
