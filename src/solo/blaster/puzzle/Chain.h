#pragma once

#include <map>

#include "solo/blaster/puzzle/Board.h"

namespace vexmo::solo::puzzle {

// Blasts that spread over the board, beat by beat, and set off the bonus pieces that they reach.
class Chain {
 public:
  explicit Chain(Board& board) : _board(board) {}

  void Add(const Blast& blast);
  void Ignite(Cell bonus, int beat) { _due.emplace(beat, bonus); }
  void SetOff(const std::vector<Cell>& bonuses);  // that touch: together they do more than each would
  Step Run();

 private:
  void AddBlastOf(const Piece& bonus, Cell cell, int beat);
  void AddCross(Cell cell, int reach);
  void AddColour(const Blast& blast);

  Board& _board;
  std::multimap<int, Cell> _due;  // by beat
  Step _step;
};

}  // namespace vexmo::solo::puzzle
