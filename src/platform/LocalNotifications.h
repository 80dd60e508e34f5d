#pragma once

#include <string>

#include "engine/core/DateTime.h"
#include "engine/data/Fields.h"
#include "platform/Replaceable.h"

namespace vexmo::platform {

// What the player can switch on and off in the phone's settings.
struct NotificationChannel {
  std::string id, name, description;
};

struct LocalNotification {
  std::string title, text;
  std::string smallIcon;
  DateTime fireTime;

  static constexpr auto Fields() {
    return FieldTable(Field("title", &LocalNotification::title), Field("text", &LocalNotification::text),
                      Field("smallIcon", &LocalNotification::smallIcon),
                      Field("fireTime", &LocalNotification::fireTime));
  }
};

// Reminders that the device shows at their time. On a desktop only while the game runs, be it a later run.
class LocalNotifications : public Replaceable<LocalNotifications> {
 public:
  virtual void RequestPermission() = 0;
  virtual void RegisterChannel(const NotificationChannel& channel) = 0;
  virtual void Schedule(const LocalNotification& notification, const std::string& channelId) = 0;
  virtual void CancelAll() = 0;  // also those on show

  static std::unique_ptr<LocalNotifications> Make();
};

}  // namespace vexmo::platform
