/*
 * Counts the playable classic rooms in the current refresh result in which it is the local user's
 * turn. The number is returned as text, with an empty text in place of "0".
 */
#include "shell/home/HomeViewUnreadDataHandle.h"

#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "multiplayer/game/RefreshService.h"

namespace vexmo::shell {

std::string HomeViewUnreadDataHandle::GetUnread() const {
  const auto rooms = duel::ClassicRefreshResultExtensions::GetAllClassicPlayableRooms(
      multiplayer::RefreshService::Instance().GetCurrentRefreshResult());
  const auto waiting =
      std::count_if(rooms.begin(), rooms.end(), [](const auto& room) { return duel::Duel::IsLocalUserTurn(*room); });
  return waiting > 0 ? std::to_string(waiting) : "";
}

}  // namespace vexmo::shell
