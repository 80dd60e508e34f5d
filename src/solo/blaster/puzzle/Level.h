#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "solo/blaster/puzzle/Piece.h"

namespace vexmo::solo::puzzle {

struct Target {
  Kind kind = Kind::Red;
  int count = 0;
};

// A file assets/levels/Level_N.json.
struct Level {
  static constexpr int LongestSide = 9;
  static constexpr size_t MostTargets = 3;

  // A sign a cell:  . any block   r y b g v a block of that colour   - | rockets   * bomb
  //                 x crate   X strong crate   o balloon   c crown   # no cell
  std::vector<std::string> rows;
  int colours = 4;
  int balloonPercent = 0;  // of the new pieces
  int moves = 0;
  std::vector<Target> targets;
  std::array<int, 3> stars{};  // the score that each asks for
  std::string tip;             // a term, shown before the first move

  int Width() const { return int(rows.front().size()); }
  int Height() const { return int(rows.size()); }
  int StarsFor(int score) const {
    return int(std::ranges::count_if(stars, [score](int needed) { return needed <= score; }));
  }

  static std::optional<Level> Load(int number);  // none where the file is missing or can't be played
};

}  // namespace vexmo::solo::puzzle
