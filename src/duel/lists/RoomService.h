#pragma once

#include <string>
#include <vector>

#include "account/state/PersistedState.h"
#include "multiplayer/game/RefreshService.h"

namespace vexmo::duel {

// Finds the player's duels, and remembers which finished ones the player has cleared from the home page.
class RoomService : public services::AbstractService {
 public:
  static RoomService& Instance();

  multiplayer::RoomPtr TryGetRoom(const std::string& roomId) const;  // also one that the lists don't show

  bool HasDismissed(const std::string& roomId) const;
  void DismissCompleted();
  // Forgets those that are no longer among the finished duels, without saving; true when there were any.
  bool ClearUnusedDismissedRooms() { return ClearUnusedDismissedRooms(FinishedRooms()); }
  bool ClearUnusedDismissedRooms(const std::vector<multiplayer::RoomPtr>& finishedRooms);

  static constexpr auto Fields() {
    return FieldTable(Field("userState", &RoomService::_userState),
                      Field("refreshService", &RoomService::_refreshService));
  }

 protected:
  Routine Initialize() override;
  void Dispose() override {}

 private:
  account::DismissedIds& Dismissed() const { return _userState->ClassicDefault().DismissedRooms; }
  std::vector<multiplayer::RoomPtr> FinishedRooms() const;

  Ref<account::VexmoPersistedUserState> _userState;
  Ref<multiplayer::RefreshService> _refreshService;
};

}  // namespace vexmo::duel
