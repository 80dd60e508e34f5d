/*
 * Fills the markers in list order: with two won of three, places 1 and 2 are full and only place 2
 * may animate. With none won, nothing animates.
 */
#include "quizzes/daily_quiz/DailyQuizStarsCounter.h"

namespace vexmo::quizzes {

void DailyQuizStarsCounter::Init(int numStarsWon, bool animateLast) {
  _numStarsWon = numStarsWon;
  _animateLast = animateLast;
  RefreshStars();
}

void DailyQuizStarsCounter::RefreshStars() {
  using enum DailyQuizStarMarker::State;
  int place = 0;
  for (const auto& marker : _markers) {
    ++place;
    marker->SetState(place <= _numStarsWon ? Full : Empty, _animateLast && place == _numStarsWon);
  }
}

const Register<DailyQuizStarsCounter> registered;

}  // namespace vexmo::quizzes
