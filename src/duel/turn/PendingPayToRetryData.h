#pragma once

#include "questions/models/AnswerDataModel.h"

namespace vexmo::duel {

// A wrong answer that is held back while the player may pay for another try.
struct PendingPayToRetryData {
  questions::AnswerDataModel Answer;
  int AttemptsOnQuestion = 0;  // paid ones so far, which set the price of the next
  bool IsPaid = false;         // the next try is paid for, but not played

  static constexpr auto Fields() {
    using P = PendingPayToRetryData;
    return FieldTable(Field("Answer", &P::Answer), Field("AttemptsOnQuestion", &P::AttemptsOnQuestion),
                      Field("IsPaid", &P::IsPaid));
  }
};

}  // namespace vexmo::duel
