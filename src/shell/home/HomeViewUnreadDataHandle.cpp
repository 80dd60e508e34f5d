#include "shell/home/HomeViewUnreadDataHandle.h"

#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "multiplayer/game/RefreshService.h"
#include "services/bus/Broadcaster.h"

namespace vexmo::shell {

HomeViewUnreadDataHandle::HomeViewUnreadDataHandle() {
  services::Broadcaster::Subscribe<multiplayer::RefreshRoomsCompleted>().Do(
      {this, &HomeViewUnreadDataHandle::OnRefresh});
}

void HomeViewUnreadDataHandle::Dispose() {
  services::Broadcaster::Unsubscribe(this, &HomeViewUnreadDataHandle::OnRefresh);
}

std::string HomeViewUnreadDataHandle::GetUnread() const {
  const auto rooms = duel::ClassicRefreshResultExtensions::GetAllClassicPlayableRooms(
      multiplayer::RefreshService::Instance().GetCurrentRefreshResult());
  const auto waiting = std::count_if(
      rooms.begin(), rooms.end(), [](const auto& room) { return duel::ClassicRoomExtensions::IsLocalUserTurn(*room); });
  return waiting > 0 ? std::to_string(waiting) : "";
}

}  // namespace vexmo::shell
