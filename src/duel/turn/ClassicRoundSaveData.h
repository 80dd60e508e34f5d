#pragma once

#include <optional>

#include "duel/turn/Payloads.h"

namespace vexmo::duel {

// A half-played turn of a duel, as it is kept on the device.
struct ClassicRoundSaveData {
  std::optional<SubmitAnswersPayload> FirstSubmitAnswerPayload;
  std::optional<duel::SelectCategoryPayload> SelectCategoryPayload;
  std::optional<SubmitAnswersPayload> SecondSubmitAnswerPayload;
  int RoundQuestionIndex = 0;
  int RoundIndex = 0;

  // Whether the turn can go on in a duel that stands at this round.
  bool CanBeAppliedToRound(int round) const;

  static constexpr auto Fields() {
    using S = ClassicRoundSaveData;
    return FieldTable(Field("FirstSubmitAnswerPayload", &S::FirstSubmitAnswerPayload),
                      Field("RoundIndex", &S::RoundIndex), Field("RoundQuestionIndex", &S::RoundQuestionIndex),
                      Field("SecondSubmitAnswerPayload", &S::SecondSubmitAnswerPayload),
                      Field("SelectCategoryPayload", &S::SelectCategoryPayload));
  }
};

// The server's setting for the player's locale: the answers to a round go out before the next category is chosen.
bool SubmitsEveryRound();

}  // namespace vexmo::duel
