#pragma once

#include "services/container/AbstractService.h"
#include "shell/push/NotificationConfig.h"
#include "shell/push/TopicPushHandler.h"

namespace vexmo::shell {

// Holds the player's push topics and the timings of reminders.
class PushService : public services::AbstractService {
 public:
  static PushService& Instance();

  const std::shared_ptr<TopicPushHandler>& Topics() const { return _topics; }  // none before the first login
  static std::optional<NotificationConfig> Config();                           // none for no reminders

 protected:
  Routine Initialize() override;
  void Dispose() override {}

 private:
  std::shared_ptr<TopicPushHandler> _topics;
};

}  // namespace vexmo::shell
