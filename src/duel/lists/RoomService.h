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

  bool HasDismissed(const std::string& roomId) const { return Dismissed().contains(roomId); }
  void DismissCompleted();
  // Forgets those that are no longer among the finished duels, without saving; true when there were any.
  bool ClearUnusedDismissedRooms();

  static constexpr auto Fields() {
    return FieldTable(Field("userState", &RoomService::_userState),
                      Field("refreshService", &RoomService::_refreshService));
  }

 protected:
  Routine Initialize() override;
  void Dispose() override {}

 private:
  std::set<std::string>& Dismissed() const { return _userState->ClassicDefault().DismissedRooms.Dismissed; }
  std::set<std::string> FinishedRoomIds() const;

  Ref<account::VexmoPersistedUserState> _userState;
  Ref<multiplayer::RefreshService> _refreshService;
};

}  // namespace vexmo::duel
