#pragma once

#include <string>

namespace vexmo::shell {

// The game's one channel of reminders on the device.
class SimpleNotificationManager {
 public:
  static void init();
  static void clearNotifications();  // also those on show
  static void notify(int seconds, const std::string& title, const std::string& message);
  static void SetAppIconBadge() {}  // the icon has none on this platform
  static int GetBadgeNumber();      // 1 when a duel waits for a move or has unread messages, else -1
};

}  // namespace vexmo::shell
