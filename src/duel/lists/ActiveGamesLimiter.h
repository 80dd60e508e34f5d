#pragma once

namespace vexmo::duel {

// A player may have only so many duels going.
struct ActiveGamesLimiter {
  static bool NewGameAllowed(bool showError);
  static int GetNumActiveRooms();
  static int GetNumGamesLimit() { return GetDefaultLimit(); }
  static int GetDefaultLimit();
  static void ShowLimitPopup();
};

}  // namespace vexmo::duel
