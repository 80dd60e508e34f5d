#pragma once

#include "solo/blaster/puzzle/Puzzle.h"

namespace vexmo::solo::puzzle {

// The tap that looks best, one move ahead. None where no move is possible.
std::optional<Cell> Hint(const Puzzle& puzzle);

}  // namespace vexmo::solo::puzzle
