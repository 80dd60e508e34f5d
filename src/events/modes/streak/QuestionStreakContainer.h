#pragma once

#include "events/modes/ContinueOffer.h"
#include "events/modes/streak/QuestionStreakViewModel.h"
#include "events/modes/streak/StreakDisplayer.h"
#include "questions/timer/TimerController.h"
#include "questions/view/QuestionContainerBase.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo::events {

// Plays one run. A wrong answer ends it, unless coins or a video swap the question for one from behind the run.
class QuestionStreakContainer : public questions::QuestionContainerBase {
 public:
  Action<const std::string&> OnNewQuestion;  // hears its category

  // The name and the icon are those of the popup at its end.
  void StartQuestionFlow(std::shared_ptr<QuestionStreakViewModel> model, std::string name, SpriteRef icon);

  void Awake() override;
  void OnShown() override { SetAnswerUIActive(false); }

  static constexpr auto Fields() {
    using C = QuestionStreakContainer;
    return ExtendFields<QuestionContainerBase>(Field("continue", &C::_continueButton), Field("cost", &C::_continueCost),
                                               Field("price", &C::_continueButtonValue), Field("back", &C::_backButton),
                                               Field("timer", &C::_timerController),
                                               Field("streak", &C::_streakDisplayer));
  }

 private:
  void OnSetAnswerLayout() override;
  void OnShowOpponentAnswers(int) override {}
  void OnQuestionWillShow(int questionIndex) override;
  void OnAnswersShown(int) override {}
  void OnAnswerButtonClick(int answerIndex) override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;
  void OnTimeIsUp() override { OnAnswerButtonClick(questions::AnswerIndex::TimeOut); }
  void StartQuestionTimer() override;
  void StopTimer() override { _timerController->StopTimer(); }
  void CardButtonClick() override;
  void ShowContinueButton(Action<> onClick) override;
  void HideContinueButton(Action<> onComplete = {}) override;

  void ShowCategoryOf(int questionIndex);
  void ShowNextQuestion();
  void OnCorrectAnswer();
  void OnWrongAnswer();
  void GoOn();
  void ShowCompletePopup();
  void SetEndedButtonState();
  void OnBackButtonClicked();
  void PurchaseContinue();
  void OnContinueByPurchase();
  void OnContinueByAd();
  void OnSafeContinue();
  Routine OnContinue();
  void PrepareForNextQuestion(int swapIndex);
  void EndRun();

  bool SwapQuestionAvailable() const { return _questionCount < std::ssize(_questions); }
  std::optional<int> ContinuePrice() const;
  int Score() const { return _model->TimeBasedConfig ? _timeBasedScore : _correctAnswers; }

  Ref<ui::VXButton> _continueButton, _backButton;
  Ref<GameObject> _continueCost;
  Ref<Text> _continueButtonValue;
  Ref<questions::TimerController> _timerController;
  Ref<StreakDisplayer> _streakDisplayer;

  std::shared_ptr<QuestionStreakViewModel> _model;
  std::string _categoryName;
  SpriteRef _categoryIcon;
  ContinueOffer _offer;
  int _questionCount = 0;  // the questions from here on are the swap buffer
  int _swapQuestionIndex = 0;
  int _correctAnswers = 0, _timeBasedScore = 0, _continuesPurchased = 0;
  bool _lockContinueButton = false;  // from a press until the next question is open
  bool _answeredWrong = false;
  bool _answersAnimating = false;
  bool _backButtonUsable = true;
  bool _hasEnded = false;
  float _continueShownY = 0;
  Tween _continueMove;
};

}  // namespace vexmo::events
