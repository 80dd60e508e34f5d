#pragma once

#include "solo/blaster/puzzle/Board.h"
#include "solo/blaster/puzzle/Boost.h"

namespace vexmo::solo::puzzle {

// One go at a level: the board with its moves, targets and score. Every move is over when its call returns.
class Puzzle {
 public:
  static constexpr int PointsForSpareMove = 100;

  static std::optional<Kind> BonusFor(size_t groupSize);  // any rocket is a RowRocket here

  Puzzle(const Level& level, unsigned seed) : _board(level, seed), _targets(level.targets), _moves(level.moves) {}

  const puzzle::Board& Board() const { return _board; }
  const std::vector<Target>& Targets() const { return _targets; }  // what is still missing
  int Missing() const;
  bool IsWon() const { return Missing() == 0; }
  int Moves() const { return _moves; }
  int Score() const { return _score; }

  Turn Tap(Cell cell);
  Turn Use(Boost boost, Cell cell = {});
  Turn Deal() { return {{.arrivals = _board.Deal()}}; }
  void AddMoves(int moves) { _moves += moves; }

  // The finale, until each answers an empty turn: spare moves become rockets, and all bonus pieces go off.
  Turn CashInMove();
  Turn SetOffBonuses();

 private:
  Step Pop(const std::vector<Cell>& group);
  Turn Scatter(Kind bonus);
  Turn Fire(const Blast& blast);
  Turn Settle(Step step);
  void Count(const Hit& hit);

  puzzle::Board _board;
  std::vector<Target> _targets;
  int _moves;
  int _score = 0;
};

}  // namespace vexmo::solo::puzzle
