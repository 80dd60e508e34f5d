#pragma once

#include "engine/canvas/Text.h"
#include "events/modes/streak/StreakMark.h"

namespace vexmo::events {

class QuestionStreakViewModel;

// How far a run has come: a mark for each question, or a counter for a long run and for one that is scored by time.
class StreakDisplayer : public Component {
 public:
  void Init(int questionCount, const QuestionStreakViewModel& run);
  void MarkQuestion(bool correct, int questionIndex, int correctAnswers, int score);
  void UnmarkQuestion(int questionIndex);

  static constexpr auto Fields() {
    using D = StreakDisplayer;
    return FieldTable(Field("marks", &D::_markers), Field("textThreshold", &D::_textThreshold),
                      Field("streak", &D::_streakText), Field("score", &D::_scoreText),
                      Field("showStreakText", &D::_showStreakText));
  }

 private:
  bool ShowsMarks() const;
  void ShowNumbers(int correctAnswers, int score);
  void UpdateGoalIcon(const SpriteRef& icon);
  void UpdateHighscoreIcon(const SpriteRef& icon);

  std::vector<Ref<StreakMark>> _markers;
  int _textThreshold = 20;
  Ref<Text> _streakText, _scoreText;
  bool _showStreakText = true;

  int _questionCount = 0, _goal = 0, _highscore = 0, _maxScore = -1;
  bool _showScore = false;
};

}  // namespace vexmo::events
