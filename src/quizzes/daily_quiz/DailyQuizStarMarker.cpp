#include "quizzes/daily_quiz/DailyQuizStarMarker.h"

namespace vexmo::quizzes {

const RegisterComponent<DailyQuizStarMarker> dailyQuizStarMarker("DailyQuizStarMarker");

void DailyQuizStarMarker::SetState(State state, bool animate) {
  _empty->SetActive(state == State::Empty || animate);
  _full->SetActive(state == State::Full || animate);
  if (animate) _animation->Play();
}

}  // namespace vexmo::quizzes
