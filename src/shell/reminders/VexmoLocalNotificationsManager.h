#pragma once

#include "account/VexmoUserMethods.h"
#include "multiplayer/game/Messages.h"
#include "services/singletons/PersistentSingleton.h"

namespace vexmo::shell {

// Leaves reminders on the device when the player goes, tells meanwhile whose duels wait for a move, and takes all of it
// back when the player returns.
class VexmoLocalNotificationsManager : public services::PersistentSingleton<VexmoLocalNotificationsManager> {
 public:
  void Start() override;

  static std::string EventsNameFromList(const std::vector<std::string>& names);

  static constexpr auto Fields() {
    return FieldTable(Field("userMethods", &VexmoLocalNotificationsManager::_userMethods));
  }

 private:
  void Listen();
  void SetupNotifications();
  void ClearNotifications();
  void TellOfMoves(const multiplayer::RefreshRoomsCompleted&);

  Ref<account::VexmoUserMethods> _userMethods;
  std::optional<std::map<std::string, std::string>> _knownMoves;  // while the player is away: duel and opponent
};

}  // namespace vexmo::shell
