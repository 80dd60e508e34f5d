/*
 * Covers the fetching of questions with the category logo. Show starts the fetch before the
 * routine, so loading goes on during the animation. Run then waits for the questions, lets the
 * participants arrive and reports whether there is anything to play.
 */
#include "solo/single/boss/SingleModeIntroViewComponent.h"

#include "questions/categories/CategorySpriteMapper.h"

namespace vexmo::solo {

void SingleModeIntroViewComponent::Show(SingleModeGameData& gameData, SingleModeParticipantsView& participants,
                                        Action<bool> onComplete) {
  Activate();
  gameData.GetQuestionsForChosenCategories();
  StartRoutine(Run(gameData, participants, std::move(onComplete)));
}

// Takes Refs by value because the coroutine goes on after Show has returned.
Routine SingleModeIntroViewComponent::Run(Ref<SingleModeGameData> gameData,
                                          Ref<SingleModeParticipantsView> participants, Action<bool> onComplete) {
  const questions::CategorySpriteMap* category = gameData->CategoryMapper->GetMap(gameData->CategoryData.at(0).id);
  co_await Seconds{_logo->ShowAnimated(category, category->GetName())};
  if (gameData->HasQuestions()) {
    // Questions that are already there still leave the logo a short pause.
    co_await Seconds{0.6};
  } else {
    _loader->SetActive(true);
    while (!gameData->HasQuestions()) co_await NextFrame();
    _loader->SetActive(false);
  }
  // Ends with the panel still active; whoever handles the failure has to hide it.
  if (gameData->Questions->empty()) co_return onComplete(false);

  participants->Init(*gameData);
  co_await participants->ArriveBelow(_logo);
  Object().SetActive(false);
  onComplete(true);
}

const Register<SingleModeIntroViewComponent> registered;

}  // namespace vexmo::solo
