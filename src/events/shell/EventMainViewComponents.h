#pragma once

#include <vector>

namespace vexmo::events {

// The parts of the shell's top bar.
enum class EventMainViewComponents { BackButton, EnergyBar, Currency, LeaderboardButton, LeaderboardButtonDisabled };
using TopBarComponents = std::vector<EventMainViewComponents>;

}  // namespace vexmo::events
