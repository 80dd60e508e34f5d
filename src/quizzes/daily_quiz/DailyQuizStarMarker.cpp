/*
 * Switches a star between its empty and its full object; an animated change has both active.
 */
#include "quizzes/daily_quiz/DailyQuizStarMarker.h"

namespace vexmo::quizzes {

void DailyQuizStarMarker::SetState(State state, bool animate) {
  _empty->SetActive(state == State::Empty || animate);
  _full->SetActive(state == State::Full || animate);
  if (animate) _animation->Play();
}

const Register<DailyQuizStarMarker> registered;

}  // namespace vexmo::quizzes
