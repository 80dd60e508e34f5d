/*
 * Opens the panel and starts the race; the data and the finish callback are in place before the
 * container is told that it is shown.
 */
#include "solo/single/boss/SingleModeQuestionViewComponent.h"

namespace vexmo::solo {

void SingleModeQuestionViewComponent::Show(SingleModeGameData& gameData, SingleModeParticipantsView& participants,
                                           Action<> finished) {
  Activate();
  _container->Init(gameData, participants);
  _container->OnRoundCompleted.Add(std::move(finished));
  _container->OnShown();
}

const Register<SingleModeQuestionViewComponent> registered;

}  // namespace vexmo::solo
