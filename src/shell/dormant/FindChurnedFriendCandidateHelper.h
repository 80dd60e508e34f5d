#pragma once

#include "account/VexmoUser.h"

namespace vexmo::shell {

// Which friends who have stopped playing are worth suggesting, and how often. The player's private state keeps count.
struct FindChurnedFriendCandidateHelper {
  static bool ChurnedFriendCandidateExists(bool hasSeenPopup);
  // Whom the player can challenge, and hasn't just passed over.
  static std::vector<account::VexmoUser> GetPlausibleReactivationCandidates();

  static void IncreaseTimesSeenPopup();
  static void RecordUninvited(int64_t userId);
};

}  // namespace vexmo::shell
