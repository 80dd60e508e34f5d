/*
 * Creates the topic handler when the service starts and reads the reminder settings from the
 * client properties on each call of Config.
 */
#include "shell/push/PushService.h"

#include "backend/HubModules.h"
#include "engine/data/Folders.h"

namespace vexmo::shell {

PushService& PushService::Instance() { return Assets::Named<PushService>("PushService"); }

std::optional<NotificationConfig> PushService::Config() {
  return backend::ClientProperty<std::optional<NotificationConfig>>(NotificationConfig::key);
}

Routine PushService::Initialize() {
  _topics = std::make_shared<TopicPushHandler>(
      CountryLocalDataWrapper({Folders::Data(), Folders::Cache(), Folders::Assets()}));
  // Comes after _topics is set, so that whoever waits for the service finds the handler.
  Resolve();
  co_return;
}

const Register<PushService> registered;

}  // namespace vexmo::shell
