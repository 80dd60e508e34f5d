/*
 * Keeps scheduled reminders in a device file and looks once a second for those that are due, which
 * are shown as notices and then dropped. A reminder whose time passed while the game was closed
 * therefore appears after the next start. Channels live in memory only, so each run has to
 * register them before it schedules anything.
 */
#include "platform/LocalNotifications.h"

#include <algorithm>
#include <set>

#include "engine/core/Clock.h"
#include "engine/data/KeptRecord.h"
#include "platform/Desktop.h"
#include "platform/DeviceFiles.h"

namespace vexmo::platform {

namespace {
class DesktopNotices : public LocalNotifications {
 public:
  DesktopNotices() { DelayedCall::Every(0, 1, {this, &DesktopNotices::ShowDue}); }

  void RequestPermission() override {}  // a desktop grants it unasked

  void RegisterChannel(const NotificationChannel& channel) override { _channels.insert(channel.id); }

  void Schedule(const LocalNotification& notification, const std::string& channelId) override {
    if (!_channels.contains(channelId)) return Log::Error("There is no notification channel {}", channelId);
    _pending.Change([&](Pending& all) {
      all.push_back(notification);
      // Turned into UTC, because ShowDue compares it with the UTC clock.
      all.back().fireTime = notification.fireTime.ToUtc();
    });
  }

  void CancelAll() override {
    if (!_pending->empty()) _pending.Change([](Pending& all) { all.clear(); });
  }

 private:
  using Pending = std::vector<LocalNotification>;

  void ShowDue() {
    // The time is taken once for all steps; a second look at the clock could erase a reminder that
    // was never shown.
    const auto isDue = [now = Clock::UtcNow()](const LocalNotification& each) { return each.fireTime <= now; };
    if (std::ranges::none_of(*_pending, isDue)) return;
    for (const LocalNotification& each : *_pending)
      if (isDue(each)) ShowNotice(each.title, each.text);
    _pending.Change([&](Pending& all) { std::erase_if(all, isDue); });
  }

  KeptRecord<Pending> _pending{DeviceFile("notifications.json")};
  std::set<std::string> _channels;
};
}  // namespace

std::unique_ptr<LocalNotifications> LocalNotifications::Make() { return std::make_unique<DesktopNotices>(); }

}  // namespace vexmo::platform
