#pragma once

#include "quizzes/daily_quiz/DailyQuizStarMarker.h"

namespace vexmo::quizzes {

// A row of stars, the won ones first: the template "DailyQuizStars" has three.
class DailyQuizStarsCounter : public Component {
 public:
  void Init(int numStarsWon, bool animateLast);
  void RefreshStars();

  static constexpr auto Fields() { return FieldTable(Field("markers", &DailyQuizStarsCounter::_markers)); }

 private:
  std::vector<Ref<DailyQuizStarMarker>> _markers;
  int _numStarsWon = 0;
  bool _animateLast = false;
};

}  // namespace vexmo::quizzes
