#pragma once

#include <set>

#include "account/VexmoUserMethods.h"
#include "multiplayer/game/Messages.h"
#include "services/singletons/PersistentSingleton.h"

namespace vexmo::shell {

class TurnNotice;

// Leaves reminders on the device when the player goes, and takes them back when the player returns. Tells whose duels
// begin to wait: on the device meanwhile, and on the home page to a player who looks at it.
class VexmoLocalNotificationsManager : public services::PersistentSingleton<VexmoLocalNotificationsManager> {
 public:
  void Start() override;
  void OnPause(bool isPaused) override { _isHidden = isPaused; }

  static std::string EventsNameFromList(const std::vector<std::string>& names);

  static constexpr auto Fields() {
    using M = VexmoLocalNotificationsManager;
    return FieldTable(Field("userMethods", &M::_userMethods), Field("notice", &M::_notice));
  }

 private:
  void Listen();
  void SetupNotifications();
  void ClearNotifications();
  void TellOfMoves(const multiplayer::RefreshRoomsCompleted&);

  Ref<account::VexmoUserMethods> _userMethods;
  Ref<TurnNotice> _notice;
  std::optional<std::set<std::string>> _waitingDuels;  // none before the rooms have come
  bool _isAway = false;    // plays elsewhere: a window without the keyboard may still be in sight
  bool _isHidden = false;  // as a minimised one is
};

}  // namespace vexmo::shell
