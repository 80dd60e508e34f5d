#pragma once

#include <string>

namespace vexmo::shell {

void ContinueDuel(const std::string& roomId);

// One that the player has opened but never played, else a new search. The caller asks the limit of games first.
void OpenRandomDuel();

}  // namespace vexmo::shell
