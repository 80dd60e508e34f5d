/*
 * Looks up duels in the current refresh result and keeps the ids of dismissed ones in the saved
 * user state. Dismissing first drops stale ids and then adds the finished duels, and listeners
 * hear of it only if something changed.
 */
#include "duel/lists/RoomService.h"

#include "account/state/DismissedIdsExtensions.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"

namespace vexmo::duel {

using account::DismissedIdsExtensions;

RoomService& RoomService::Instance() { return Assets::Named<RoomService>("RoomService"); }

Routine RoomService::Initialize() {
  Resolve();
  co_return;
}

multiplayer::RoomPtr RoomService::TryGetRoom(const std::string& roomId) const {
  return ClassicRefreshResultExtensions::TryGetClassicRoom(_refreshService->GetCurrentRefreshResult(), roomId, false);
}

bool RoomService::HasDismissed(const std::string& roomId) const {
  return DismissedIdsExtensions::HasDismissed(Dismissed(), roomId);
}

void RoomService::DismissCompleted() {
  bool hasChanged = ClearUnusedDismissedRooms();
  // The |= still makes the call once hasChanged is true; with || the remaining rooms would not be
  // added.
  for (const auto& room : FinishedRooms())
    hasChanged |= DismissedIdsExtensions::TryAddToDismissed(Dismissed(), room->Id);
  if (!hasChanged) return;
  // Saved before the broadcast, so listeners react to a state that is already stored.
  _userState->Save(true);
  _refreshService->BroadcastRefreshResult();
}

bool RoomService::ClearUnusedDismissedRooms(const std::vector<multiplayer::RoomPtr>& finishedRooms) {
  std::set<std::string> ids;
  for (const auto& room : finishedRooms) ids.insert(room->Id);
  // An empty list of finished duels leaves no dismissed id in use.
  return DismissedIdsExtensions::ClearIdsNotInList(Dismissed(), ids);
}

std::vector<multiplayer::RoomPtr> RoomService::FinishedRooms() const {
  return ClassicRefreshResultExtensions::GetAllClassicFinishedRooms(_refreshService->GetCurrentRefreshResult());
}

const Register<RoomService> registered;

}  // namespace vexmo::duel
