#pragma once

#include <array>
#include <string>

#include "engine/core/Enumeration.h"

namespace vexmo::solo::puzzle {

// The numbers are those of the server's offers, the names those of the player's stock.
enum class Boost {
  // Chosen before the level: such a piece lies on the board.
  Rocket,
  Bomb,
  Pinwheel,
  // Used at any time, and without a move.
  Hammer,   // one cell
  Torpedo,  // a row
  Pot,      // a column
  Random,   // a new deal
  None,
};

constexpr auto Enumerators(Boost) {
  using enum Boost;
  return std::to_array<std::pair<std::string_view, Boost>>({{"Rocket", Rocket},
                                                            {"Bomb", Bomb},
                                                            {"Pinwheel", Pinwheel},
                                                            {"Hammer", Hammer},
                                                            {"Torpedo", Torpedo},
                                                            {"Pot", Pot},
                                                            {"Random", Random},
                                                            {"None", None}});
}

// Tells what it does.
inline std::string TermOf(Boost boost) { return "blaster_boost_" + std::string(NameOf(boost)); }

}  // namespace vexmo::solo::puzzle
