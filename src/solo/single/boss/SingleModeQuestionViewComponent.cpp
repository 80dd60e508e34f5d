#include "solo/single/boss/SingleModeQuestionViewComponent.h"

namespace vexmo::solo {

const RegisterComponent<SingleModeQuestionViewComponent> bossQuestions("SingleModeQuestionViewComponent");

void SingleModeQuestionViewComponent::Show(SingleModeGameData& gameData, SingleModeParticipantsView& participants,
                                           Action<> finished) {
  Activate();
  _container->Init(gameData, participants);
  _container->OnRoundCompleted.Add(std::move(finished));
  _container->OnShown();
}

}  // namespace vexmo::solo
