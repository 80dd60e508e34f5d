#pragma once

#include "duel/turn/Payloads.h"

namespace vexmo::duel {

// What a complete turn consists of, in this order.
enum class ClassicGamePayloadType {
  Invalid,
  DefaultAcceptInviteChoosePlay,  // category, answers
  DefaultChoosePlayFirst,         // category, answers
  DefaultPlayChoosePlay,          // answers, category, answers
  DefaultPlay,                    // answers
  DefaultChoosePlay,              // category, answers
  DefaultPlayFinalRound,          // answers
  SpecialPlayRound,               // played turn
  SpecialPlayFinalRound           // played turn
};

// Sends a complete turn on its way.
class IPayloadReadyListener {
 public:
  virtual ~IPayloadReadyListener() = default;
  virtual void OnPayloadsReady(ClassicGamePayloadType payloadType, const GamePayloads& gamePayloads) = 0;

 protected:
  static constexpr const char* InvalidTypeMessage =
      "[GameViewController] Got an invalid payload event (payload type was invalid)";
};

}  // namespace vexmo::duel
