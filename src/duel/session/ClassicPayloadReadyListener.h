/*
 * Ties a room id to the framework, so that whoever finishes a turn passes only its type and
 * payloads. The framework is held as a Ref, which OnPayloadsReady tests before use.
 */
#pragma once

#include <string>

#include "duel/session/MultiplayerFramework.h"
#include "duel/turn/IPayloadReadyListener.h"

namespace vexmo::duel {

// Sends the turns of one duel to the server.
class ClassicPayloadReadyListener : public IPayloadReadyListener {
 public:
  ClassicPayloadReadyListener(MultiplayerFramework& framework, std::string roomId)
      : _framework(framework), _roomId(std::move(roomId)) {}

  void OnPayloadsReady(ClassicGamePayloadType payloadType, const GamePayloads& gamePayloads) override;

 private:
  Ref<MultiplayerFramework> _framework;
  std::string _roomId;
};

}  // namespace vexmo::duel
