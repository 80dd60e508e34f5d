#pragma once

#include <string_view>

namespace vexmo::walks {

// The errors that a sound game logs, since their cause lies outside it.

// The server says no to what was typed, to a blocked opponent, or to something that ended while it was on the screen.
bool IsRightfulRefusal(std::string_view error);
bool TellsOfAbsentServer(std::string_view error);
bool TellsOfErasedAccount(std::string_view error);
bool TellsOfVanishedRoom(std::string_view error);

}  // namespace vexmo::walks
