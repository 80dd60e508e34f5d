#pragma once

#include <array>
#include <compare>

#include "engine/core/Enumeration.h"

// The rules of the block puzzle. Nothing in this folder knows of a screen or a clock.
namespace vexmo::solo::puzzle {

enum class Kind {
  // Blocks go in groups of one colour.
  Red,
  Yellow,
  Blue,
  Green,
  Violet,
  // Bonus pieces go off at a tap, or when a blast reaches them.
  RowRocket,
  ColumnRocket,
  Bomb,
  Pinwheel,
  Crate,    // stays in its place; breaks beside a group or in a blast
  Balloon,  // the same, but it falls
  Crown,    // nothing harms it: it has to reach the bottom
  Empty,
  Hole,  // no part of the board
};
constexpr int ColourCount = 5;

constexpr auto Enumerators(Kind) {
  using enum Kind;
  return std::to_array<std::pair<std::string_view, Kind>>({{"red", Red},
                                                           {"yellow", Yellow},
                                                           {"blue", Blue},
                                                           {"green", Green},
                                                           {"violet", Violet},
                                                           {"row-rocket", RowRocket},
                                                           {"column-rocket", ColumnRocket},
                                                           {"bomb", Bomb},
                                                           {"pinwheel", Pinwheel},
                                                           {"crate", Crate},
                                                           {"balloon", Balloon},
                                                           {"crown", Crown}});
}

struct Piece {
  Kind kind = Kind::Empty;
  Kind colour = Kind::Red;  // that a pinwheel clears
  int strength = 1;         // the hits that it takes
  int id = 0;               // stays with it as it falls

  bool IsBlock() const { return kind <= Kind::Violet; }
  bool IsBonus() const { return kind >= Kind::RowRocket && kind <= Kind::Pinwheel; }
  bool IsRocket() const { return kind == Kind::RowRocket || kind == Kind::ColumnRocket; }
  bool IsObstacle() const { return kind == Kind::Crate || kind == Kind::Balloon; }
  bool IsBreakable() const { return kind < Kind::Crown; }
  bool Exists() const { return kind < Kind::Empty; }
};

struct Cell {
  int column = 0;
  int row = 0;  // from the top

  std::array<Cell, 4> Neighbours() const {
    return {{{column, row - 1}, {column - 1, row}, {column + 1, row}, {column, row + 1}}};
  }
  friend auto operator<=>(const Cell&, const Cell&) = default;
};

}  // namespace vexmo::solo::puzzle
