/*
 * Connects the device's push service with the account module and the client push handler. New
 * tokens go to the server, and messages of the right kind go into the game.
 */
#include "backend/VantorPushModule.h"

namespace vexmo::backend {

void VantorPushModule::Subscribe() {
  // Removing first keeps one handler per event, however many logins follow each other.
  Unsubscribe();
  platform::PushMessaging& service = platform::PushMessaging::Get();
  service.TokenReceived.Add({this, &VantorPushModule::OnTokenReceived});
  service.MessageReceived.Add({this, &VantorPushModule::OnMessageReceived});
}

void VantorPushModule::Unsubscribe() {
  platform::PushMessaging& service = platform::PushMessaging::Get();
  service.TokenReceived.Remove({this, &VantorPushModule::OnTokenReceived});
  service.MessageReceived.Remove({this, &VantorPushModule::OnMessageReceived});
}

void VantorPushModule::OnTokenReceived(const std::string& token) {
  // A token that the account already has is not sent again.
  if (UserMethods().GetPushToken() != token) UserMethods().RequestRegisterPushId(token);
}

void VantorPushModule::OnMessageReceived(const platform::PushMessage& message) {
  const auto value = [&](const char* key) {
    const auto found = message.data.find(key);
    // A missing key reads as empty text, so the test below treats both alike and drops the
    // message.
    return found == message.data.end() ? "" : found->second;
  };
  const std::string type = value("corvel.client.push.type"), payload = value("corvel.client.push.payload");
  if (value("corvel.type") != "corvel.client.push" || type.empty() || payload.empty()) return;
  Utils::Log("VantorPushModule", fmt::format("type={} payload={}", type, payload));
  ClientPushHandler().ProcessMessage(type, message.id, payload);
}

const Register<VantorPushModule> registered;

}  // namespace vexmo::backend
