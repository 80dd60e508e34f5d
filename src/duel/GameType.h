#pragma once

namespace vexmo::duel {

// The kinds of game that the home page offers.
enum class GameType { Classic, Special, Monthly, Arena, Solo, Event, Daily };

}  // namespace vexmo::duel
