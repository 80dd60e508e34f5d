#pragma once

#include <vector>

#include "solo/blaster/puzzle/Piece.h"

// What a move did, in the order in which a screen shows it. A beat is the time in which a blast crosses one cell.
namespace vexmo::solo::puzzle {

struct Blast {
  enum class Shape { Row, Column, Square, Colour };

  Shape shape = Shape::Square;
  Cell cell;
  int reach = 0;  // of a square, to each side
  Kind colour = Kind::Red;
  int beat = 0;
};

struct Hit {
  Piece piece;  // with the strength that is left
  Cell cell;
  int beat = 0;

  bool IsGone() const { return piece.strength == 0; }
};

struct Arrival {
  Piece piece;
  Cell cell;
  int replacedId = 0;
};

struct Fall {
  Piece piece;
  Cell cell;
  int fromRow = 0;  // below 0 for a new piece
};

struct Step {
  std::vector<Blast> blasts;
  std::vector<Hit> hits;  // by their beats
  std::vector<Arrival> arrivals;
  std::vector<Fall> falls;
};

using Turn = std::vector<Step>;  // empty for a move that isn't possible

}  // namespace vexmo::solo::puzzle
