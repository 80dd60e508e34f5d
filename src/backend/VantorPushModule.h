#pragma once

#include "backend/VantorMethods.h"
#include "platform/PushMessaging.h"

namespace vexmo::backend {

// Brings the server's messages to the device into the game, and the device's address to the server.
class VantorPushModule : public VantorMethods {
 public:
  void OnLogin(const LoginResult&) override {
    if (_subscribeOnLogin) Subscribe();
  }
  void OnLogout(bool) override { Unsubscribe(); }

  void Subscribe();
  void Unsubscribe();

  static constexpr auto Fields() { return FieldTable(Field("subscribeOnLogin", &VantorPushModule::_subscribeOnLogin)); }

 private:
  void OnTokenReceived(const std::string& token);
  void OnMessageReceived(const platform::PushMessage& message);

  bool _subscribeOnLogin = true;
};

}  // namespace vexmo::backend
