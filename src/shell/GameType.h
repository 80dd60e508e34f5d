#pragma once

namespace vexmo::shell {

// The kinds of game that the home page offers.
enum class GameType { Classic, Special, Monthly, Arena, Solo, Event, Daily };

}  // namespace vexmo::shell
