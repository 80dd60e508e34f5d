#include "duel/lists/RoomService.h"

#include "duel/lists/ClassicRefreshResultExtensions.h"

namespace vexmo::duel {

namespace {
const RegisterAsset<RoomService> registered("RoomService");
}

RoomService& RoomService::Instance() { return Assets::Named<RoomService>("RoomService"); }

Routine RoomService::Initialize() {
  Resolve();
  co_return;
}

multiplayer::RoomPtr RoomService::TryGetRoom(const std::string& roomId) const {
  return ClassicRefreshResultExtensions::TryGetClassicRoom(_refreshService->GetCurrentRefreshResult(), roomId, false);
}

void RoomService::DismissCompleted() {
  const auto finished = FinishedRoomIds();
  if (std::exchange(Dismissed(), finished) == finished) return;
  _userState->Save(true);
  _refreshService->BroadcastRefreshResult();
}

bool RoomService::ClearUnusedDismissedRooms() {
  const auto finished = FinishedRoomIds();
  return std::erase_if(Dismissed(), [&](const std::string& id) { return !finished.contains(id); }) > 0;
}

std::set<std::string> RoomService::FinishedRoomIds() const {
  std::set<std::string> ids;
  for (const auto& room :
       ClassicRefreshResultExtensions::GetAllClassicFinishedRooms(_refreshService->GetCurrentRefreshResult()))
    if (!room->Id.empty()) ids.insert(room->Id);
  return ids;
}

}  // namespace vexmo::duel
