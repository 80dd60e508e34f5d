/*
 * Plays each attempt on a new copy of the board template. The last board stays until the next
 * Show, which destroys it before activating the panel so that it can't reappear.
 */
#include "quizzes/daily_quiz/panels/DailyQuizQuestionViewComponent.h"

#include "engine/objects/Template.h"
#include "services/audio/GameSounds.h"

namespace vexmo::quizzes {

void DailyQuizQuestionViewComponent::Show(std::shared_ptr<DailyQuizGameData> data, Listener won, Listener finished) {
  if (_board) _board->Object().DestroyAtOnce();
  Activate();
  services::GameSounds::PlayMusicOneHit();
  _board = &Instantiate(*_boardTemplate, &Object());
  _board->Play(std::move(data), std::move(won), std::move(finished));
}

const Register<DailyQuizQuestionViewComponent> registered;

}  // namespace vexmo::quizzes
