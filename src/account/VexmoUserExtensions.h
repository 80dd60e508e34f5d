#pragma once

#include "account/VexmoUser.h"

namespace vexmo::account {

// Questions about this device's player, whom the account module knows.
class VexmoUserExtensions {
 public:
  static VexmoUser GetLocalUser();
  static int64_t GetLocalUserId();  // 0 for none
  static std::string GetPushToken();
  static bool IsLocalUser(int64_t userId) { return userId == GetLocalUserId(); }
  static bool IsLocalUser(const VexmoUser* user) { return user && IsLocalUser(user->userId); }
  static bool IsFriend(const VexmoUser& user);
  static bool IsGuest();
  static bool IsRemoved(std::string_view username);  // whose data were deleted, and who will never answer
  static bool UserHavePlayedClassicGame();
};

}  // namespace vexmo::account
