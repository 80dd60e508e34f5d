#pragma once

#include <string>

namespace vexmo::shell {

void ContinueDuel(const std::string& roomId);
void ShowDuelAtHome(const std::string& roomId);  // once the player is there

// One that the player has opened but never played, else a new search. The caller asks the limit of games first.
void OpenRandomDuel();

}  // namespace vexmo::shell
