/*
 * Plays the rules of a level. A tap or boost becomes a step of hits, made by Pop for a group of
 * blocks and by a Chain for blasts; Settle then scores it, lets the board collapse and adds
 * further steps while crowns land. The board is already in its final state when the turn is
 * returned, so a turn is a record to be shown afterwards.
 */
#include "solo/blaster/puzzle/Puzzle.h"

#include <set>

#include "solo/blaster/puzzle/Chain.h"

namespace vexmo::solo::puzzle {

namespace {
constexpr size_t RocketGroup = 5, BombGroup = 7, PinwheelGroup = 9;
constexpr int PointsForBlock = 10, PointsForOtherPiece = 30;
constexpr int PointsBeyondAPair = 5;  // more, for each such block of a group
}  // namespace

std::optional<Kind> Puzzle::BonusFor(size_t groupSize) {
  // The largest size is tested first: groups of 5 or 6 give a rocket, 7 or 8 a bomb, 9 and more a
  // pinwheel.
  if (groupSize >= PinwheelGroup) return Kind::Pinwheel;
  if (groupSize >= BombGroup) return Kind::Bomb;
  if (groupSize >= RocketGroup) return Kind::RowRocket;
  return std::nullopt;
}

int Puzzle::Missing() const {
  int missing = 0;
  for (const Target& target : _targets) missing += target.count;
  return missing;
}

Turn Puzzle::Tap(Cell cell) {
  if (_moves < 1 || IsWon() || !_board.CanTap(cell)) return {};
  --_moves;
  if (_board.At(cell).IsBlock()) return Settle(Pop(_board.GroupAt(cell)));
  Chain chain(_board);
  chain.SetOff(_board.GroupAt(cell));
  return Settle(chain.Run());
}

Step Puzzle::Pop(const std::vector<Cell>& group) {
  // Read before the strikes, while the group still stands; a pinwheel made from it will clear this
  // colour.
  const Kind colour = _board.At(group.front()).kind;
  Step step;
  // A crate that touches several blocks of the group is struck once, one beat after them.
  std::set<Cell> obstacles;
  for (const Cell cell : group) {
    step.hits.push_back(_board.Strike(cell, 0));
    for (const Cell neighbour : cell.Neighbours())
      if (_board.At(neighbour).IsObstacle()) obstacles.insert(neighbour);
  }
  for (const Cell cell : obstacles) step.hits.push_back(_board.Strike(cell, 1));
  // Count adds 10 for each block later, so a group of 6 brings 5 * 4 + 60 = 80.
  _score += PointsBeyondAPair * (int(group.size()) - 2);

  if (const auto bonus = BonusFor(group.size())) {
    const Kind kind = *bonus == Kind::RowRocket ? _board.AnyRocket() : *bonus;
    // Put before Settle collapses the board, so the new piece falls with the others.
    step.arrivals.push_back(_board.Put(group.front(), {.kind = kind, .colour = colour}));
  }
  return step;
}

Turn Puzzle::Use(Boost boost, Cell cell) {
  const Piece aim = _board.At(cell);
  switch (boost) {
    case Boost::Rocket:
      return Scatter(_board.AnyRocket());
    case Boost::Bomb:
      return Scatter(Kind::Bomb);
    case Boost::Pinwheel:
      return Scatter(Kind::Pinwheel);
    case Boost::Hammer:
      // A square of reach 0 is the one cell. A row or column, in contrast, may also be aimed at a
      // crown, which itself stays unharmed.
      return aim.IsBreakable() ? Fire({.cell = cell}) : Turn();
    case Boost::Torpedo:
      return aim.Exists() ? Fire({.shape = Blast::Shape::Row, .cell = cell}) : Turn();
    case Boost::Pot:
      return aim.Exists() ? Fire({.shape = Blast::Shape::Column, .cell = cell}) : Turn();
    case Boost::Random:
      return Deal();
    case Boost::None:
      break;
  }
  return {};
}

// The turn is empty only when no moves are left, so a caller can repeat this until then.
Turn Puzzle::CashInMove() {
  if (_moves < 1) return {};
  --_moves;
  _score += PointsForSpareMove;
  Turn turn = Scatter(_board.AnyRocket());
  turn.resize(1);  // it counts even where no block is left to become a rocket
  return turn;
}

Turn Puzzle::SetOffBonuses() {
  Chain chain(_board);
  int beat = 0;
  // The pieces are lit at beats 3, 6, 9 and so on. One that a blast has cleared before its turn is
  // passed over by Run.
  for (const Cell cell : _board.Cells())
    if (_board.At(cell).IsBonus()) chain.Ignite(cell, beat += 3);
  return beat == 0 ? Turn() : Settle(chain.Run());
}

Turn Puzzle::Scatter(Kind bonus) {
  const std::vector<Cell> blocks = _board.Blocks();
  // Draw takes a remainder by the count, which must not be 0.
  if (blocks.empty()) return {};
  const Cell cell = blocks[_board.Draw(blocks.size())];
  return {{.arrivals = {_board.Put(cell, {.kind = bonus, .colour = _board.At(cell).kind})}}};
}

Turn Puzzle::Fire(const Blast& blast) {
  Chain chain(_board);
  chain.Add(blast);
  return Settle(chain.Run());
}

// A crown that lands leaves the board, and all above it falls once more.
Turn Puzzle::Settle(Step step) {
  Turn turn;
  // The body runs at least once, so a tap that has spent a move never answers an empty turn.
  // Crowns are looked for after the collapse, since that is what brings them down.
  do {
    for (const Hit& hit : step.hits) Count(hit);
    step.falls = _board.Collapse();
    turn.push_back(std::move(step));
    step = {};
    for (const Cell crown : _board.LandedCrowns()) step.hits.push_back(_board.Strike(crown, 0));
  } while (!step.hits.empty());
  return turn;
}

void Puzzle::Count(const Hit& hit) {
  _score += hit.piece.IsBlock() ? PointsForBlock : PointsForOtherPiece;
  // A crate that takes two hits scores 30 twice but counts once, when it is gone. Counts stop at
  // 0, because one below it would offset another target in Missing and win too early.
  for (Target& target : _targets)
    if (hit.IsGone() && target.kind == hit.piece.kind && target.count > 0) --target.count;
}

}  // namespace vexmo::solo::puzzle
