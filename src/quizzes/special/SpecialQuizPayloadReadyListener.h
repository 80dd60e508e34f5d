#pragma once

#include <string>

#include "duel/turn/IPayloadReadyListener.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"

namespace vexmo::quizzes {

// Adds a finished round to the answers of its quiz: on the server, or for an unlocked quiz in the player's document.
class SpecialQuizPayloadReadyListener : public duel::IPayloadReadyListener {
 public:
  SpecialQuizPayloadReadyListener(std::string quizId, VexmoSpecialQuizzesMethods& quizzes)
      : _quizId(std::move(quizId)), _quizzes(quizzes) {}

  void OnPayloadsReady(duel::ClassicGamePayloadType payloadType, const duel::GamePayloads& gamePayloads) override;

 private:
  std::string _quizId;
  Ref<VexmoSpecialQuizzesMethods> _quizzes;
};

}  // namespace vexmo::quizzes
