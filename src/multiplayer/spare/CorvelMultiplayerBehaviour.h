#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "multiplayer/client/MultiplayerMethods.h"

namespace vexmo::multiplayer {

// A multiplayer client for a scene without the hub, which has its own. Of several the first one found counts.
class CorvelMultiplayerBehaviour : public Component {
 public:
  static CorvelMultiplayerBehaviour* Instance();  // none while no scene has one

  void InitMultiplayer(connector::QueueExecutor& queueExecutor, connector::CorvelCache& corvelCache);
  // None before that.
  connector::QueueExecutor* QueueExecutor() const { return _queueExecutor; }
  MultiplayerMethods* Multiplayer() { return _multiplayer ? &*_multiplayer : nullptr; }

  void Awake() override { Instance(); }
  void Start() override { Instance(); }

 private:
  connector::QueueExecutor* _queueExecutor = nullptr;
  std::optional<MultiplayerMethods> _multiplayer;
};

}  // namespace vexmo::multiplayer
