/*
 * Shows the progress of a run in one of two ways. Init stores the run's limits and picks marks or
 * text; ShowsMarks repeats that choice from the stored values, so later calls agree with it. Each
 * answer then updates its mark, if marks are in use, and the numbers in any case. Init has to come
 * before the other calls.
 */
#include "events/modes/streak/StreakDisplayer.h"

#include "engine/core/Strings.h"
#include "engine/objects/ComponentClass.h"
#include "events/modes/streak/QuestionStreakViewModel.h"
#include "services/images/CloudImageCache.h"
#include "services/texts/Localisation.h"

namespace vexmo::events {

using services::Localisation;

void StreakDisplayer::Init(int questionCount, const QuestionStreakViewModel& run) {
  _questionCount = questionCount;
  _goal = run.LevelConfig.ScoreGoal;
  _highscore = run.LevelConfig.Highscore;
  _showScore = run.TimeBasedConfig.has_value();
  // With -1 ShowNumbers leaves out the maximum.
  _maxScore = _showScore ? run.TimeBasedConfig->MaxScore : -1;

  // Surplus marks are switched off: with 20 marks and 15 questions, marks 0 to 14 stay. All get
  // the same question count and so the same size.
  for (int i = 0; i < std::ssize(_markers); ++i) _markers[i]->Init(ShowsMarks() && i < questionCount, questionCount);
  _streakText->Object().SetActive(!ShowsMarks());
  _scoreText->Object().SetActive(_showScore);
  ShowNumbers(0, 0);
  // The goal and highscore icons sit on the marks, which a run scored by time does not show.
  if (_showScore) return;
  auto& pictures = services::CloudImageCache::Instance();
  if (_goal > 0) pictures.Get(run.Custom.GoalIcon, {this, &StreakDisplayer::UpdateGoalIcon});
  if (_highscore > 0) pictures.Get(run.Custom.HighscoreIcon, {this, &StreakDisplayer::UpdateHighscoreIcon});
}

bool StreakDisplayer::ShowsMarks() const {
  // The number of marks caps the threshold: with a threshold of 20 but 12 marks, a run of 13
  // questions already gets the counter.
  return !_showScore && _questionCount <= std::min(_textThreshold, int(_markers.size()));
}

void StreakDisplayer::MarkQuestion(bool correct, int questionIndex, int correctAnswers, int score) {
  // The check also keeps the index within the marks, as at() would throw in a longer run.
  if (ShowsMarks()) _markers.at(questionIndex)->SetAnswered(correct);
  ShowNumbers(correctAnswers, score);
}

void StreakDisplayer::UnmarkQuestion(int questionIndex) {
  if (ShowsMarks()) _markers.at(questionIndex)->Unmark();
}

void StreakDisplayer::ShowNumbers(int correctAnswers, int score) {
  const std::string pattern = Localisation::Text("label_and_value");
  const std::string answers = fmt::format("{}/{}", correctAnswers, _questionCount);
  _streakText->Content = _showStreakText ? FillIn(pattern, {Localisation::Text("streak"), answers}) : answers;
  _scoreText->Content = FillIn(pattern, {Localisation::Text("RATING_POINTS"), std::to_string(score)});
  if (_maxScore >= 1) _scoreText->Content += fmt::format("/{}", _maxScore);
}

void StreakDisplayer::UpdateGoalIcon(const SpriteRef& icon) {
  // The goal counts from 1 and the marks from 0: a goal of 5 puts the icon on mark 4 and takes it
  // off the others.
  for (int i = 0; i < std::ssize(_markers); ++i) _markers[i]->SetGoal(i == _goal - 1, icon);
}

void StreakDisplayer::UpdateHighscoreIcon(const SpriteRef& icon) {
  // A highscore of 3 puts the icon on marks 0, 1 and 2.
  for (int i = 0; i < std::ssize(_markers); ++i) _markers[i]->SetHighscore(i < _highscore, icon);
}

const Register<StreakDisplayer> registered;

}  // namespace vexmo::events
