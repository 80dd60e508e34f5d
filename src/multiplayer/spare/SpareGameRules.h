#pragma once

namespace vexmo::multiplayer {

void RegisterSpareGameRules();  // of the game types that no mode plays

}  // namespace vexmo::multiplayer
