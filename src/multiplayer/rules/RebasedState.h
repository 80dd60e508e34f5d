#pragma once

#include <string>

namespace vexmo::multiplayer {

// What a player did between two states of theirs in an event or a party, done once more on top of a third one. All are
// JSON texts, or empty for a player without a state.
std::string RebasedState(const std::string& from, const std::string& to, const std::string& onto);

}  // namespace vexmo::multiplayer
