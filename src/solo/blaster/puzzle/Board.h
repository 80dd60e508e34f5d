#pragma once

#include <random>

#include "solo/blaster/puzzle/Level.h"
#include "solo/blaster/puzzle/Turn.h"

namespace vexmo::solo::puzzle {

// The pieces in their cells, and where new ones come from. A copy goes on exactly as the original would.
class Board {
 public:
  Board(const Level& level, unsigned seed);

  int Width() const { return _width; }
  int Height() const { return _height; }
  std::vector<Cell> Cells() const;  // row by row, holes and all
  std::vector<Cell> Blocks() const;
  Piece At(Cell cell) const;  // a hole outside

  // The touching blocks of one colour, or the touching bonus pieces; the cell itself first. None for other pieces.
  std::vector<Cell> GroupAt(Cell cell) const;
  bool CanTap(Cell cell) const;
  bool HasMove() const;
  std::vector<Cell> LandedCrowns() const;

  Arrival Put(Cell cell, Piece piece);
  Hit Strike(Cell cell, int beat);
  std::vector<Fall> Collapse();  // pieces fall through holes and rest on crates
  std::vector<Arrival> Deal();   // other colours for all blocks; afterwards there is a move

  int Draw(size_t count) { return int(_chance() / 16 % count); }  // from 0; alike with every standard library
  Kind AnyColour() { return Kind(Draw(_colours)); }
  Kind AnyRocket() { return Draw(2) ? Kind::RowRocket : Kind::ColumnRocket; }

 private:
  size_t IndexOf(Cell cell) const { return size_t(cell.row * _width + cell.column); }
  Piece PieceFor(char sign);
  void CollapseColumn(int column, std::vector<Fall>& falls);

  int _width, _height, _colours, _balloonPercent;
  std::minstd_rand _chance;
  std::vector<Piece> _pieces;
  int _lastId = 0;
};

}  // namespace vexmo::solo::puzzle
