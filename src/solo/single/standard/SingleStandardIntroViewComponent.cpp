/*
 * Asks the game data for its questions, then looks once a frame until they are there.
 */
#include "solo/single/standard/SingleStandardIntroViewComponent.h"

namespace vexmo::solo {

void SingleStandardIntroViewComponent::Show(SingleModeGameData& gameData, Action<bool> onComplete) {
  Activate();
  gameData.GetQuestionsForChosenCategories();
  StartRoutine(WaitForQuestions(gameData, std::move(onComplete)));
}

// An empty list ends the wait as well, but gives false. While HasQuestions stays false, onComplete
// isn't called.
Routine SingleStandardIntroViewComponent::WaitForQuestions(Ref<SingleModeGameData> gameData, Action<bool> onComplete) {
  while (!gameData->HasQuestions()) co_await NextFrame();
  onComplete(!gameData->Questions->empty());
}

const Register<SingleStandardIntroViewComponent> registered;

}  // namespace vexmo::solo
