#pragma once

#include "account/VexmoUserMethods.h"
#include "services/singletons/PersistentSingleton.h"

namespace vexmo::shell {

// Leaves reminders on the device when the player goes, and takes them back when the player returns.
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

  Ref<account::VexmoUserMethods> _userMethods;
};

}  // namespace vexmo::shell
