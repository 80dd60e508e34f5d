#pragma once

#include "events/modes/streak/QuestionStreakViewModel.h"
#include "events/modes/streak/StreakDisplayer.h"
#include "questions/view/TimedQuestionContainer.h"

namespace vexmo::solo {
class QuestionFailedContainer;
}

namespace vexmo::events {

// Plays one run. A wrong answer ends it, unless coins or a video swap the question for one from behind the run.
class QuestionStreakContainer : public questions::TimedQuestionContainer {
 public:
  Action<const std::string&> OnNewQuestion;  // hears its category

  // The name and the icon are those of the popup at its end.
  void StartQuestionFlow(std::shared_ptr<QuestionStreakViewModel> model, std::string name, SpriteRef icon);

  void OnShown() override { SetAnswerUIActive(false); }

  static constexpr auto Fields() {
    using C = QuestionStreakContainer;
    return ExtendFields<TimedQuestionContainer>(Field("failed", &C::_failedContainer),
                                                Field("streak", &C::_streakDisplayer));
  }

 private:
  std::optional<bool> Judge(int answerIndex) override;
  void OnDecided(bool isWon) override;
  void ShowCategoryOf(const questions::QuestionDataModel& question) override;
  void OnSetAnswerLayout() override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;
  void CardButtonClick() override;
  bool LeaveIfEventIsOver() override;

  void ShowNextQuestion() { NextQuestion(); }
  void OnCorrectAnswer();
  void GoOn();
  void ShowCompletePopup();
  void OnWrongAnswer();
  void SetEndedButtonState() { ShowContinueButton({this, &QuestionStreakContainer::EndRun}); }
  void OnContinueByPurchase(int price);
  void OnContinueByAd();
  void OnContinue();
  void PrepareForNextQuestion();
  void EndRun();

  bool SwapQuestionAvailable() const { return _questionCount < std::ssize(_questions); }
  bool IsComplete() const;
  int Score() const { return _model->TimeBasedConfig ? _timeBasedScore : _correctAnswers; }

  Ref<solo::QuestionFailedContainer> _failedContainer;
  Ref<StreakDisplayer> _streakDisplayer;

  std::shared_ptr<QuestionStreakViewModel> _model;
  std::string _categoryName;
  SpriteRef _categoryIcon;
  int _correctAnswers = 0, _timeBasedScore = 0;
};

}  // namespace vexmo::events
