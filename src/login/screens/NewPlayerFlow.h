#pragma once

#include <string>

namespace vexmo::login {

// A test of three first screens. Nobody takes part until somebody is marked as a new player.
class NewPlayerFlow {
 public:
  static bool IsNewPlayer();
  static std::string AssignedGroup();

  // A new player draws a group and keeps it.
  static void SetPlayerStatus(bool isNewPlayer);
  static bool IsNewPlayerWithGuestFirst();
  static bool IsNewPlayerWithAutoLogin();
  static void Finish();  // reports the group of a new player, who is then new no more
};

}  // namespace vexmo::login
