/*
 * Judges a saved turn by how far it got: first answers complete, a category chosen, or just some
 * questions passed.
 */
#include "duel/turn/ClassicRoundSaveData.h"

#include "backend/HubModules.h"
#include "duel/config/ClassicGameConfig.h"

namespace vexmo::duel {

bool ClassicRoundSaveData::CanBeAppliedToRound(int round) const {
  // With the duel at round 2, a save whose first answers are complete must carry RoundIndex 3.
  if (FirstSubmitAnswerPayload && FirstSubmitAnswerPayload->HasAllAnswers())  // on to the next round
    return RoundIndex == round + 1 && !(SecondSubmitAnswerPayload && SecondSubmitAnswerPayload->HasAllAnswers());
  if (RoundIndex != round) return false;
  return SelectCategoryPayload ? round == 0 || SubmitsEveryRound() : RoundQuestionIndex > 0;
}

bool SubmitsEveryRound() {
  return backend::ClientProperty<ClassicGameConfig>(ClassicGameConfig::key).IsSubmitAnswersEveryRoundEnabled();
}

}  // namespace vexmo::duel
