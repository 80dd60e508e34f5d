#include "platform/LocalNotifications.h"

#include <algorithm>
#include <set>

#include "engine/core/Clock.h"
#include "engine/core/DelayedCall.h"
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
    _pending.push_back(notification);
    _pending.back().fireTime = notification.fireTime.ToUtc();
    Remember(File, _pending);
  }

  void CancelAll() override {
    if (_pending.empty()) return;
    _pending.clear();
    Remember(File, _pending);
  }

 private:
  static constexpr std::string_view File = "notifications.json";

  void ShowDue() {
    const auto due = std::stable_partition(_pending.begin(), _pending.end(),
                                           [now = Clock::UtcNow()](const auto& each) { return each.fireTime > now; });
    if (due == _pending.end()) return;
    for (auto each = due; each != _pending.end(); ++each) ShowNotice(each->title, each->text);
    _pending.erase(due, _pending.end());
    Remember(File, _pending);
  }

  std::vector<LocalNotification> _pending = Recall<std::vector<LocalNotification>>(File);
  std::set<std::string> _channels;
};
}  // namespace

std::unique_ptr<LocalNotifications> LocalNotifications::Make() { return std::make_unique<DesktopNotices>(); }

}  // namespace vexmo::platform
