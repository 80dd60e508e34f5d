#pragma once

#include <list>

#include "connector/ObservableHandler.h"
#include "platform/PushMessaging.h"
#include "tracking/modules/AbstractSdkModule.h"

namespace vexmo::shell {

// Fetches rooms and balances anew when the server says that they have changed.
class PushMessagingModule : public tracking::AbstractSdkModule {
 public:
  static void InitMessagingWrapper();
  // Once a run. Before the outside services have started, it is put off until the login.
  static void AskForPushPermission();

 protected:
  void OnSdkAvailable() override { Note("Services are ready"); }
  void OnLogin() override;
  void OnLogout() override;

 private:
  void AddObservablePushListeners();
  void Observe(connector::ObservablePath path, std::string_view news, void (*fetch)());
  void OnMessageReceived(const platform::PushMessage& message);
  void OnLegacyPush(const platform::PushMessage& message);
  void Describe(const platform::PushMessage& message) const;

  std::list<connector::ObservableHandler> _handlers;  // from login to logout
};

}  // namespace vexmo::shell
