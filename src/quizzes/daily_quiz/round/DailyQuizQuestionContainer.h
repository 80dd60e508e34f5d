#pragma once

#include "economy/counters/CurrencyCounter.h"
#include "questions/timer/TimerController.h"
#include "questions/view/QuestionContainerBase.h"
#include "quizzes/daily_quiz/DailyQuizGameData.h"
#include "quizzes/daily_quiz/DailyQuizStarsCounter.h"
#include "solo/widgets/QuestionFailedContainer.h"
#include "solo/widgets/SingleModeCorrectAnswerCounter.h"
#include "ui/views/UIViewController.h"

namespace vexmo::economy {
struct ShopPopupToggledMessage;
}

namespace vexmo::quizzes {

struct DailyQuizRoundResult {
  bool success = false;
  int paidContinues = 0;  // free ones too
  int rewardedVideoContinues = 0;
  int score = 0;
};

// Plays one tier, which is won when every question is answered rightly. A continue puts a spare question in the place
// of a failed one.
class DailyQuizQuestionContainer : public questions::QuestionContainerBase {
 public:
  void Play(std::shared_ptr<DailyQuizGameData> data, Action<const DailyQuizRoundResult&> onRoundCompleted);

  void OnShown() override;
  bool IsLastQuestion() const override { return _currentQuestionIndex + 1 == _questionCount; }
  void Awake() override;
  void OnDestroy() override;

  static constexpr auto Fields() {
    using C = DailyQuizQuestionContainer;
    return ExtendFields<QuestionContainerBase>(Field("continue", &C::_continueButton), Field("timer", &C::_timer),
                                               Field("counter", &C::_counter), Field("stars", &C::_stars),
                                               Field("coins", &C::_coins), Field("failed", &C::_failedContainer),
                                               Field("videoPopup", &C::_videoPopup));
  }

 protected:
  void OnSetAnswerLayout() override { _answers->SetQuestion(CurrentQuestion(), AnswerClick(), Alternatives()); }
  void OnShowOpponentAnswers(int) override {}
  void OnQuestionWillShow(int) override { ShowTimer(true, true); }
  void OnAnswersShown(int questionIndex) override;
  void OnAnswerSelected(int answerIndex, int questionIndex, Action<> onConfirmed) override;

  void ShowContinueButton(Action<> onClick) override;
  void CardButtonClick() override { _continueButton->Click(); }

  void ShowTimer(bool show, bool animated) override;
  void StartQuestionTimer() override;
  float GetTimerDuration() const override { return 20; }
  void StopTimer() override { _timer->StopTimer(); }
  void OnTimeIsUp() override { OnAnswerButtonClick(questions::AnswerIndex::TimeOut); }
  void AddTimerListeners() override { _timer->OnTimeIsUp.Add({this, &DailyQuizQuestionContainer::OnTimeIsUp}); }

 private:
  int Alternatives() const;
  bool HasEventEnded() const;
  void OnShopToggled(const economy::ShopPopupToggledMessage& message);
  void NextQuestion();
  void GoOnAfterCorrectAnswer();
  solo::QuestionFailedOffer MakeFailedOffer();
  void OnBoosterUsed(int price, int usedTimes);
  void OfferVideo();
  void Continue();
  void GiveUp();
  void CompleteRound(bool success, int score);

  Ref<ui::VXButton> _continueButton;
  Ref<questions::TimerController> _timer;
  Ref<solo::SingleModeCorrectAnswerCounter> _counter;
  Ref<DailyQuizStarsCounter> _stars;
  Ref<economy::CurrencyCounter> _coins;
  Ref<solo::QuestionFailedContainer> _failedContainer;
  Ref<ui::UIViewController> _videoPopup;

  std::shared_ptr<DailyQuizGameData> _data;
  Action<const DailyQuizRoundResult&> _onRoundCompleted;  // while the round runs
  DailyQuizRoundResult _result;
  int _questionCount = 0;
  int _nextSpare = 0;  // its place among the questions
  bool _isAnswered = false;
  bool _lastQuestionCorrect = false;
  bool _isShopOpen = false;
};

}  // namespace vexmo::quizzes
