/*
 * Declares the view that runs a round's questions and tells its caller once when they are done.
 */
#pragma once

#include "party/ViewComponent.h"

namespace vexmo::party {

class PartyEventData;
class PartyModeParticipantsView;
class QuestionContainerParty;

// The second phase of a round.
class PartyQuestionViewComponent : public ViewComponent {
 public:
  void Show(std::shared_ptr<PartyEventData> event, PartyModeParticipantsView& participants, Action<> finished);

  static constexpr auto Fields() {
    return FieldTable(Field("questions", &PartyQuestionViewComponent::_questionComponent));
  }

 private:
  void RoundCompleted();

  Ref<QuestionContainerParty> _questionComponent;
  // Set by Show, and emptied as it is called when the round completes.
  Action<> _finished;
};

}  // namespace vexmo::party
