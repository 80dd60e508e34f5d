#pragma once

#include <optional>

#include "backend/Vantor.h"
#include "multiplayer/client/MultiplayerMethods.h"

namespace vexmo::multiplayer {

// Holds the multiplayer client that belongs to the hub.
class HubClient : public backend::MultiplayerClient {
 public:
  void Connect(connector::QueueExecutor& queueExecutor, connector::CorvelCache& corvelCache) override {
    Methods.emplace(queueExecutor, corvelCache);
  }
  void OnLogout() override { Methods->OnLogout(); }

  std::optional<MultiplayerMethods> Methods;
};

}  // namespace vexmo::multiplayer
