/*
 * Switches the question view on for one round and hides it a second after the round is over.
 */
#include "party/round/PartyQuestionViewComponent.h"

#include "party/round/QuestionContainerParty.h"

namespace vexmo::party {

void PartyQuestionViewComponent::Show(std::shared_ptr<PartyEventData> event, PartyModeParticipantsView& participants,
                                      Action<> finished) {
  Object().SetActive(true);
  _finished = std::move(finished);
  _questionComponent->InitRound(std::move(event), participants);
  _questionComponent->OnRoundCompleted.Add({this, &PartyQuestionViewComponent::RoundCompleted});
  _questionComponent->OnShown();
}

void PartyQuestionViewComponent::RoundCompleted() {
  // Show adds the handler each time, so it comes off here; otherwise the next round would end
  // twice.
  _questionComponent->OnRoundCompleted.Remove({this, &PartyQuestionViewComponent::RoundCompleted});
  // Emptied before the call, so the callback may set a new one through Show.
  std::exchange(_finished, {})();
  CallAfter(1, [this] { Object().SetActive(false); });
}

const Register<PartyQuestionViewComponent> registered;

}  // namespace vexmo::party
