/*
 * Schedules and cancels the game's notifications on the device, and derives a badge number from
 * the current rooms. The channel that init registers is the one that notify posts to, so init
 * comes first.
 */
#include "shell/reminders/SimpleNotificationManager.h"

#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "multiplayer/game/RefreshService.h"
#include "platform/LocalNotifications.h"
#include "social/chat/VexmoChatWrapper.h"

namespace vexmo::shell {

using platform::LocalNotifications;

namespace {
constexpr const char* ChannelId = "1";
}

void SimpleNotificationManager::init() {
  LocalNotifications::Get().RegisterChannel({ChannelId, "Vexmo", "Main VX Channel"});
  Log::Information("Create channelId:{}", ChannelId);
}

void SimpleNotificationManager::clearNotifications() { LocalNotifications::Get().CancelAll(); }

void SimpleNotificationManager::notify(int seconds, const std::string& title, const std::string& message) {
  // Zero is accepted and means now; a negative delay is logged and dropped.
  if (seconds < 0) return Log::Error("Trying to schedule notification in the past. Ignoring.");
  LocalNotifications::Get().Schedule({title, message, "notification_icon", Clock::UtcNow().AddSeconds(seconds)},
                                     ChannelId);
}

int SimpleNotificationManager::GetBadgeNumber() {
  using Duels = duel::ClassicRefreshResultExtensions;
  const auto rooms = multiplayer::RefreshService::Instance().GetCurrentRefreshResult();
  // The first hit ends the search. Moves are looked for among the playable duels only, unread
  // messages among all classic rooms, and several hits still give 1.
  for (const auto& room : Duels::GetAllClassicPlayableRooms(rooms))
    if (duel::Duel::IsLocalUserTurn(*room)) return 1;
  for (const auto& room : Duels::GetAllClassicRooms(rooms))
    if (social::VexmoChatWrapper::GetUnreadMessagesCount(room->Id) > 0) return 1;
  return -1;
}

}  // namespace vexmo::shell
